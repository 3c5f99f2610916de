using System.Numerics;

namespace ZarnEngine;

/// <summary>A rectangle of even ground in a tile, in cells from the tile's lower left. The maximum is exclusive.</summary>
struct GroundPatch
{
    public const short NoDoor = -1;

    public byte MinX;
    public byte MinZ;
    public byte MaxX;
    public byte MaxZ;

    /// <summary>The door whose doorway this is, or <see cref="NoDoor"/>.</summary>
    public short Door;

    /// <summary>Height of the patch's plane at the tile's lower left, in meters.</summary>
    public float Height;

    /// <summary>Rise along x, in meters per meter.</summary>
    public float SlopeX;

    /// <summary>Rise along z, in meters per meter.</summary>
    public float SlopeZ;

    /// <summary>Index of the patch's first link in the tile's links.</summary>
    public int FirstLink;

    public int LinkCount;

    /// <summary>Returns the height at a position in the tile, in meters from its lower left.</summary>
    public readonly float HeightAt(float x, float z) => Height + SlopeX * x + SlopeZ * z;
}
