namespace ZarnEngine;

/// <summary>A tile's place in a surface, and what is to be done there.</summary>
sealed class TileSite(NavigationSurface surface, int x, int z)
{
    public readonly NavigationSurface Surface = surface;
    public readonly int X = x,
        Z = z;

    /// <summary>Without anything that stands on it for a while.</summary>
    public NavigationTile? Bare;
    public bool NeedsGround = true,
        NeedsMarks,
        IsUnderWay;

    /// <summary>It stands in the list of those to be made.</summary>
    public bool IsAwaited;

    /// <summary>Not before this game time: what moves now will go on moving.</summary>
    public float DueAt;

    public bool IsDue => (NeedsGround || NeedsMarks) && !IsUnderWay;
}
