namespace ZarnEngine;

/// <summary>Position of a tile in a surface, and the work that is due for that tile.</summary>
sealed class TileSite(NavigationSurface surface, int x, int z)
{
    public readonly NavigationSurface Surface = surface;
    public readonly int X = x;
    public readonly int Z = z;

    /// <summary>The tile without any marks.</summary>
    public NavigationTile? Bare;

    public bool NeedsGround = true;
    public bool NeedsMarks;
    public bool IsUnderWay;

    /// <summary>Whether this site is in the list of tiles to build.</summary>
    public bool IsScheduled;

    /// <summary>Game time before which the tile isn't rebuilt, because more changes are likely to follow.</summary>
    public float DueAt;

    public bool IsDue => (NeedsGround || NeedsMarks) && !IsUnderWay;
}
