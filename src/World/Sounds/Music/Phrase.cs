namespace ZarnWorld;

/// <summary>Eight bars of written music with four beats each.</summary>
/// <param name="Chords">One chord for each bar.</param>
/// <param name="Tune">Notes in the format of <see cref="Note.Read"/>.</param>
sealed record Phrase(Players Players, string Chords, string Tune = "")
{
    public const int Bars = 8;
    public const int Eighths = 8;

    public Chord[] Harmony { get; } = [.. Chords.Split(' ').Select(static name => new Chord(name))];
    public Note[] Notes { get; } = Note.Read(Tune);
}
