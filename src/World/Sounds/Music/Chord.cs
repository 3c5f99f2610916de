namespace ZarnWorld;

/// <summary>A chord by its usual name, such as "Am9" or "Fmaj7".</summary>
sealed class Chord
{
    /// <summary>Where the four upper voices lie: around the middle of a piano.</summary>
    const int Lowest = 55,
        Highest = 74,
        Middle = 62;
    const int Voices = 4;

    /// <summary>Semitones between the two lowest: closer ones growl.</summary>
    const int Apart = 3;

    /// <summary>Semitones over the root. Of more than four, the root is left to the bass.</summary>
    static readonly Dictionary<string, int[]> Kinds = new()
    {
        ["m7"] = [0, 3, 7, 10],
        ["m9"] = [0, 3, 7, 10, 14],
        ["maj7"] = [0, 4, 7, 11],
        ["6"] = [0, 4, 7, 9],
    };

    readonly int[] steps;

    /// <summary>Semitones over C.</summary>
    public int Root { get; }

    public Chord(string name) => (Root, steps) = (Note.StepOf(name[0]), Kinds[name[1..]]);

    public bool Has(int note)
    {
        foreach (var step in steps)
            if ((note - Root - step) % Note.Octave == 0)
                return true;
        return false;
    }

    /// <summary>Four notes, the lowest first. Each voice goes to a near one, as a player's fingers do.</summary>
    public int[] VoicedAfter(int[]? before)
    {
        var (best, least) = (Array.Empty<int>(), int.MaxValue);
        for (var lowest = Lowest; lowest <= Highest - Note.Octave; lowest++)
        {
            int[] notes = [.. steps[^Voices..].Select(step => From(lowest, step)).Order()];
            if (notes[1] - notes[0] < Apart)
                continue;
            var way = before is null ? Math.Abs(notes.Sum() - Voices * Middle) : notes.Zip(before, static (a, b) => Math.Abs(a - b)).Sum();
            if (way < least)
                (least, best) = (way, notes);
        }
        return best;
    }

    /// <summary>The first note from this one up that stands so many semitones over a root.</summary>
    public int From(int lowest, int step = 0) => lowest + ((Root + step - lowest) % Note.Octave + Note.Octave) % Note.Octave;
}
