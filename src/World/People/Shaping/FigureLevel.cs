namespace ZarnWorld;

/// <summary>One level of detail of a figure's pieces.</summary>
/// <param name="Suffix">Suffix of the piece's name.</param>
/// <param name="From">
/// Distance from which the level shows, in meters. It's greater for a camera that enlarges the figure, such as a portrait's.
/// </param>
/// <param name="Share">Share of the triangles that is kept.</param>
sealed record FigureLevel(string Suffix, float From, float To, float Share)
{
    /// <summary>From the finest to the plainest.</summary>
    public static readonly FigureLevel[] All =
    [
        new("", 0f, 5f, 1f),
        new(" far", 5f, 22f, 0.14f),
        new(" farther", 22f, 50f, 0.04f),
        new(" tiny", 50f, float.PositiveInfinity, 0.015f),
    ];

    public bool IsFinest => From == 0f;

    /// <summary>Returns the level of the piece with this name, and the name without the level's suffix.</summary>
    public static (FigureLevel Level, string Piece) Of(string name)
    {
        foreach (var level in All)
            if (!level.IsFinest && name.EndsWith(level.Suffix, StringComparison.Ordinal))
                return (level, name[..^level.Suffix.Length]);
        return (All[0], name);
    }
}
