namespace ZarnWorld;

/// <summary>Eight bars of four beats as they are written down.</summary>
/// <param name="Chords">One for each bar.</param>
/// <param name="Tune">As <see cref="Note.Read"/> takes it.</param>
sealed record Phrase(Players Players, string Chords, string Tune = "")
{
    public const int Bars = 8,
        Eighths = 8;

    public Chord[] Harmony { get; } = [.. Chords.Split(' ').Select(static name => new Chord(name))];
    public Note[] Notes { get; } = Note.Read(Tune);
}
