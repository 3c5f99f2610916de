namespace ZarnWorld;

/// <summary>Music of several phrases that goes round. Chance varies how it is played, so no two rounds are alike.</summary>
public sealed class Piece
{
    readonly string name;
    readonly float beatsPerMinute;

    internal Piece(string name, float beatsPerMinute, Phrase[] phrases)
    {
        (this.name, this.beatsPerMinute, Phrases) = (name, beatsPerMinute, phrases);
        var voices = new List<int[]>();
        foreach (var chord in phrases.SelectMany(static phrase => phrase.Harmony))
            voices.Add(chord.VoicedAfter(voices.LastOrDefault()));
        Voicings = voices;
    }

    internal IReadOnlyList<Phrase> Phrases { get; }

    /// <summary>What is held in each bar by those who play chords.</summary>
    internal IReadOnlyList<int[]> Voicings { get; }

    /// <summary>One phrase; they are counted on through all rounds. It is made when somebody hears it.</summary>
    public AudioClip Play(int phrase)
    {
        var band = new Band(this, beatsPerMinute);
        return new($"{name} {phrase}", band.PhraseLength, () => band.Play(phrase), channels: 2, Studio.Rate);
    }
}
