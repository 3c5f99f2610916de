namespace ZarnWorld;

/// <summary>A chord, created from its usual name, such as "Am9" or "Fmaj7".</summary>
sealed class Chord
{
    /// <summary>Lower limit of the upper voices.</summary>
    const int MinNote = 55;

    /// <summary>Upper limit of the upper voices.</summary>
    const int MaxNote = 74;

    /// <summary>Note around which the first chord is centered.</summary>
    const int Middle = 62;

    const int Voices = 4;

    /// <summary>Minimum distance between the two lowest voices, in semitones. Closer ones sound muddy.</summary>
    const int MinBassInterval = 3;

    /// <summary>Semitones above the root. A chord of more than four notes leaves the root to the bass.</summary>
    static readonly Dictionary<string, int[]> Kinds = new()
    {
        ["m7"] = [0, 3, 7, 10],
        ["m9"] = [0, 3, 7, 10, 14],
        ["maj7"] = [0, 4, 7, 11],
        ["6"] = [0, 4, 7, 9],
    };

    readonly int[] steps;

    /// <summary>Semitones above C.</summary>
    public int Root { get; }

    public Chord(string name) => (Root, steps) = (Note.StepOf(name[0]), Kinds[name[1..]]);

    public bool Has(int note)
    {
        foreach (var step in steps)
            if ((note - Root - step) % Note.Octave == 0)
                return true;
        return false;
    }

    /// <summary>Returns four notes in ascending order, with the voices moving as little as possible from the previous chord.</summary>
    public int[] VoicedAfter(int[]? previous)
    {
        var (best, minMovement) = (Array.Empty<int>(), int.MaxValue);
        for (var lowest = MinNote; lowest <= MaxNote - Note.Octave; lowest++)
        {
            int[] notes = [.. steps[^Voices..].Select(step => From(lowest, step)).Order()];
            if (notes[1] - notes[0] < MinBassInterval)
                continue;
            var movement = previous is null
                ? Math.Abs(notes.Sum() - Voices * Middle)
                : notes.Zip(previous, static (a, b) => Math.Abs(a - b)).Sum();
            if (movement < minMovement)
            {
                minMovement = movement;
                best = notes;
            }
        }
        return best;
    }

    /// <summary>Returns the first note from <paramref name="lowest"/> up that is <paramref name="step"/> semitones above a root.</summary>
    public int From(int lowest, int step = 0) => lowest + ((Root + step - lowest) % Note.Octave + Note.Octave) % Note.Octave;
}
