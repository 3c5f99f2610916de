namespace ZarnWorld;

/// <summary>Plays the written music of a piece, one phrase at a time.</summary>
sealed class Band
{
    /// <summary>
    /// Number of bars that are played before a phrase and then cut off. The phrase begins with their notes still ringing.
    /// </summary>
    const int LeadInBars = 2;

    /// <summary>Delay of every other eighth note, as a share of an eighth.</summary>
    const float Swing = 0.14f;

    /// <summary>Maximum random delay of each note, in seconds.</summary>
    const float MaxDelaySeconds = 0.008f;

    /// <summary>Lowest note of the bass, well below the chords.</summary>
    const int MinBassNote = 28;

    /// <summary>Order in which the guitar picks the notes of a chord.</summary>
    static readonly int[] picking = [0, 2, 1, 3, 2, 1, 3, 2];

    readonly Piece piece;

    /// <summary>Length of an eighth note, in samples.</summary>
    readonly int eighth;

    Instruments instruments = null!;
    Random random = null!;

    /// <summary>First sample of the current bar.</summary>
    int start;

    public Band(Piece piece, float beatsPerMinute) => (this.piece, eighth) = (piece, (int)(Studio.Rate * 30f / beatsPerMinute));

    int BarLength => eighth * Phrase.Eighths;

    /// <summary>Length of a phrase, in samples per channel.</summary>
    public int PhraseLength => BarLength * Phrase.Bars;

    public float[] Play(int phrase)
    {
        var studio = new Studio(BarLength * LeadInBars + PhraseLength);
        instruments = new(studio);
        var first = phrase * Phrase.Bars;
        for (var bar = Math.Max(first - LeadInBars, 0); bar < first + Phrase.Bars; bar++)
        {
            start = (bar - first + LeadInBars) * BarLength;
            random = new(bar);
            PlayBar(piece.Phrases[bar / Phrase.Bars % piece.Phrases.Count], piece.Voicings[bar % piece.Voicings.Count], bar % Phrase.Bars);
        }
        return studio.Mix(from: BarLength * LeadInBars);
    }

    void PlayBar(Phrase phrase, int[] voices, int bar)
    {
        if (Plays(Players.Pad))
            foreach (var note in voices)
                instruments.Pad(At(0), note, Seconds(8f));
        if (Plays(Players.Keys))
            PlayKeys(voices);
        if (Plays(Players.Guitar))
            for (var i = 0; i < Phrase.Eighths; i++)
                if (i % 4 == 0 || random.Next(5) > 0)
                    instruments.Guitar(At(i), voices[picking[i]], Force(i % 4 == 0 ? 1f : 0.7f), random);
        if (Plays(Players.Bass))
            PlayBass(phrase.Harmony[bar].From(MinBassNote));
        if (Plays(Players.Drums))
            PlayDrums(hasFill: bar == Phrase.Bars - 1);
        if (Plays(Players.Hats))
            for (var i = 0; i < Phrase.Eighths; i++)
                instruments.Hat(At(i), Force(i % 2 == 0 ? 0.6f : 1f), isOpen: i == 7 && bar % 4 == 3, random);
        foreach (var note in phrase.Notes)
            if (note.At / Phrase.Eighths == bar)
                instruments.Vibraphone(At(note.At % Phrase.Eighths), note.Number, Seconds(note.Length), Force(1f));

        bool Plays(Players player) => (phrase.Players & player) != 0;
    }

    /// <summary>Plays the whole chord, then its upper voices again at varying times.</summary>
    void PlayKeys(ReadOnlySpan<int> voices)
    {
        Strike(voices, 0, 3.6f, 1f);
        Strike(voices[1..], random.Next(3) == 0 ? 5 : 3, 2.6f, 0.6f);
        if (random.Next(3) == 0)
            Strike(voices[2..], 7, 0.8f, 0.45f);

        void Strike(ReadOnlySpan<int> notes, int at, float eighths, float force)
        {
            foreach (var note in notes)
                instruments.Keys(At(at), note, Seconds(eighths), Force(force));
        }
    }

    void PlayBass(int root)
    {
        const int fifth = 7; // Fits every chord, and leads to the next one.
        instruments.Bass(At(0), root, Seconds(2.7f), 1f);
        instruments.Bass(At(3), root, Seconds(0.8f), 0.7f);
        instruments.Bass(At(4), root + (random.Next(3) == 0 ? Note.Octave : 0), Seconds(1.8f), 0.85f);
        if (random.Next(2) == 0)
            instruments.Bass(At(7), root + fifth, Seconds(0.8f), 0.7f);
    }

    void PlayDrums(bool hasFill)
    {
        foreach (var at in (ReadOnlySpan<int>)[0, 5])
            instruments.Kick(At(at), Force(1f));
        if (random.Next(3) == 0)
            instruments.Kick(At(3), Force(0.6f));
        foreach (var at in (ReadOnlySpan<int>)[2, 6])
            instruments.Snare(At(at), Force(1f), random);
        if (hasFill)
            instruments.Snare(At(7), Force(0.5f), random);
    }

    int At(int beat) => start + (int)(eighth * (beat + (beat % 2 == 1 ? Swing : 0f)) + Studio.Rate * MaxDelaySeconds * random.NextSingle());

    float Seconds(float eighths) => eighths * eighth / Studio.Rate;

    float Force(float usual) => usual * (0.85f + 0.3f * random.NextSingle());
}
