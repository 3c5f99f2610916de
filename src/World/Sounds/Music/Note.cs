namespace ZarnWorld;

/// <param name="Number">69 is the A of 440 Hz.</param>
/// <param name="At">Eighths from the phrase's beginning.</param>
readonly record struct Note(int Number, int At, int Length)
{
    public const int Octave = 12;

    /// <summary>Semitones over C.</summary>
    public static int StepOf(char letter) => "C D EF G A B".IndexOf(letter);

    /// <summary>Reads "E5:3 D5:1 C5:4 | -:8": notes with their eighths, "-" for a rest. The lines between bars are for readers.</summary>
    public static Note[] Read(string tune)
    {
        var (notes, at) = (new List<Note>(), 0);
        foreach (var word in tune.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
        {
            if (word == "|")
                continue;
            var length = word[^1] - '0';
            if (word[0] != '-')
                notes.Add(new(StepOf(word[0]) + (word[1] - '0' + 1) * Octave, at, length));
            at += length;
        }
        return [.. notes];
    }
}
