namespace ZarnWorld;

/// <summary>Music of several phrases that repeats forever. Random variations make every repetition sound different.</summary>
public sealed class Piece
{
    readonly string name;
    readonly float beatsPerMinute;

    internal Piece(string name, float beatsPerMinute, Phrase[] phrases)
    {
        this.name = name;
        this.beatsPerMinute = beatsPerMinute;
        Phrases = phrases;
        var voices = new List<int[]>();
        foreach (var chord in phrases.SelectMany(static phrase => phrase.Harmony))
            voices.Add(chord.VoicedAfter(voices.LastOrDefault()));
        Voicings = voices;
    }

    internal IReadOnlyList<Phrase> Phrases { get; }

    /// <summary>Notes that the chord instruments hold in each bar.</summary>
    internal IReadOnlyList<int[]> Voicings { get; }

    /// <summary>Returns a phrase, which is generated on first use. Phrase numbers keep counting up when the piece repeats.</summary>
    public AudioClip Play(int phrase)
    {
        var band = new Band(this, beatsPerMinute);
        return new($"{name} {phrase}", band.PhraseLength, () => band.Play(phrase), channels: 2, Studio.Rate);
    }
}
