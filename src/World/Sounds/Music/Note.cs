namespace ZarnWorld;

/// <param name="Number">69 is the A at 440 Hz.</param>
/// <param name="At">Start within the phrase, in eighths.</param>
readonly record struct Note(int Number, int At, int Length)
{
    public const int Octave = 12;

    /// <summary>Returns the number of semitones above C.</summary>
    public static int StepOf(char letter) => "C D EF G A B".IndexOf(letter);

    /// <summary>
    /// Parses a tune like "E5:3 D5:1 C5:4 | -:8": notes with their lengths in eighths, and "-" for a rest. Bar lines are ignored.
    /// </summary>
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
