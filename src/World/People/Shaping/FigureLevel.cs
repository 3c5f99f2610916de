namespace ZarnWorld;

/// <summary>One of the forms that a piece of a figure takes with the distance.</summary>
/// <param name="Mark">Added to the piece's name.</param>
/// <param name="From">Metres; a portrait's camera counts as nearer.</param>
/// <param name="Share">The share of its triangles that is kept.</param>
sealed record FigureLevel(string Mark, float From, float To, float Share)
{
    /// <summary>From finest to plainest.</summary>
    public static readonly FigureLevel[] All =
    [
        new("", 0f, 5f, 1f),
        new(" far", 5f, 22f, 0.14f),
        new(" farther", 22f, 50f, 0.04f),
        new(" tiny", 50f, float.PositiveInfinity, 0.015f),
    ];

    public bool IsFinest => From == 0f;

    /// <summary>The level of the piece with this name, and the name without its mark.</summary>
    public static (FigureLevel Level, string Piece) Of(string name)
    {
        foreach (var level in All)
            if (!level.IsFinest && name.EndsWith(level.Mark, StringComparison.Ordinal))
                return (level, name[..^level.Mark.Length]);
        return (All[0], name);
    }
}
