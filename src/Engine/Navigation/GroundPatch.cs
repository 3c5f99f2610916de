using System.Numerics;

namespace ZarnEngine;

/// <summary>A rectangle of even ground in a tile, in cells from the tile's lower left; the far ends don't belong to it.</summary>
struct GroundPatch
{
    public const short NoDoor = -1;

    public byte MinX,
        MinZ,
        MaxX,
        MaxZ;

    /// <summary>The door whose way it is.</summary>
    public short Door;

    /// <summary>At the tile's lower left, metres; it rises by the slopes, metres a metre.</summary>
    public float Height,
        SlopeX,
        SlopeZ;

    /// <summary>Its place in the tile's links.</summary>
    public int FirstLink,
        LinkCount;

    /// <summary>At a place in the tile, metres from its lower left.</summary>
    public readonly float HeightAt(float x, float z) => Height + SlopeX * x + SlopeZ * z;
}
