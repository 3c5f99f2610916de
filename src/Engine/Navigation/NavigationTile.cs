using System.Numerics;

namespace ZarnEngine;

/// <summary>A square of walkable ground. Its patches never change; after a change in the world, a new tile replaces it.</summary>
sealed class NavigationTile
{
    /// <summary>Side length of a tile, in meters.</summary>
    public const float Size = 16f;

    /// <summary>Side length of a cell, in meters.</summary>
    public const float CellSize = 0.2f;

    public const int Cells = (int)(Size / CellSize + 0.5f);

    /// <summary>Minimum upward component of a walkable surface's normal. This allows slopes of up to about 45°.</summary>
    public const float MinUp = 0.7f;

    /// <summary>Clearance that a character needs above the ground, in meters.</summary>
    public const float HeadRoom = 1.8f;

    /// <summary>Maximum height of a step, in meters.</summary>
    public const float MaxStep = 0.35f;

    /// <summary>Adjacent patches belong to the same floor if their heights differ by less than this, in meters.</summary>
    const float SameFloor = HeadRoom / 2f;

    public readonly int X;
    public readonly int Z;
    public readonly GroundPatch[] Patches;
    public readonly PatchLink[] Links;

    /// <summary>Patches along each side of the tile.</summary>
    public readonly ushort[][] Rims;

    /// <summary>Adjacent tile on each side. Set while this tile is part of the mesh.</summary>
    public readonly NavigationTile?[] Neighbors = new NavigationTile?[4];

    /// <summary>Index of the tile in the mesh.</summary>
    public int Slot;

    public NavigationTile(int x, int z, GroundPatch[] patches)
    {
        X = x;
        Z = z;
        Patches = patches;
        var links = new List<PatchLink>();
        for (var i = 0; i < patches.Length; i++)
        {
            patches[i].FirstLink = links.Count;
            for (var k = 0; k < patches.Length; k++)
                if (k != i && SharedSide(patches[i], patches[k]) is { } side && Share(this, i, this, k, side, out var from, out var until))
                    links.Add(new((ushort)k, side, from, until));
            patches[i].LinkCount = links.Count - patches[i].FirstLink;
        }
        Links = [.. links];
        Rims = [.. Enumerable.Range(0, 4).Select(side => RimOf((PatchSide)side))];
    }

    public Vector3 Corner => new(X * Size, 0f, Z * Size);

    ushort[] RimOf(PatchSide side) =>
        [.. Enumerable.Range(0, Patches.Length).Where(i => Touches(Patches[i], side)).Select(static i => (ushort)i)];

    public static bool Touches(in GroundPatch patch, PatchSide side) =>
        side switch
        {
            PatchSide.Right => patch.MaxX == Cells,
            PatchSide.Far => patch.MaxZ == Cells,
            PatchSide.Left => patch.MinX == 0,
            _ => patch.MinZ == 0,
        };

    public static PatchSide Opposite(PatchSide side) => (PatchSide)(((int)side + 2) & 3);

    static PatchSide? SharedSide(in GroundPatch one, in GroundPatch other)
    {
        if (one.MaxX == other.MinX)
            return PatchSide.Right;
        if (one.MinX == other.MaxX)
            return PatchSide.Left;
        if (one.MaxZ == other.MinZ)
            return PatchSide.Far;
        if (one.MinZ == other.MaxZ)
            return PatchSide.Near;
        return null;
    }

    /// <summary>
    /// Finds the cells along which two adjacent patches of the same floor meet, in one tile or across two. Returns false if there are none.
    /// </summary>
    public static bool Share(
        NavigationTile tile,
        int patch,
        NavigationTile otherTile,
        int otherPatch,
        PatchSide side,
        out byte from,
        out byte until
    )
    {
        ref readonly var one = ref tile.Patches[patch];
        ref readonly var other = ref otherTile.Patches[otherPatch];
        var isAcrossX = side is PatchSide.Right or PatchSide.Left;
        from = isAcrossX ? Math.Max(one.MinZ, other.MinZ) : Math.Max(one.MinX, other.MinX);
        until = isAcrossX ? Math.Min(one.MaxZ, other.MaxZ) : Math.Min(one.MaxX, other.MaxX);
        if (from >= until)
            return false;
        var point = tile.OnSide(patch, side, (from + until) * 0.5f);
        return MathF.Abs(point.Y - otherTile.HeightAt(otherPatch, point)) < SameFloor;
    }

    /// <summary>Returns a point on a patch's side, in world space. <paramref name="along"/> is in cells.</summary>
    public Vector3 OnSide(int patch, PatchSide side, float along)
    {
        ref readonly var one = ref Patches[patch];
        var (x, z) = side switch
        {
            PatchSide.Right => (one.MaxX, along),
            PatchSide.Left => (one.MinX, along),
            PatchSide.Far => (along, one.MaxZ),
            _ => (along, (float)one.MinZ),
        };
        return new Vector3(x * CellSize, one.HeightAt(x * CellSize, z * CellSize), z * CellSize) + Corner;
    }

    public float HeightAt(int patch, Vector3 point) => Patches[patch].HeightAt(point.X - X * Size, point.Z - Z * Size);

    /// <summary>
    /// Distance that points keep from a patch's sides, in meters. A point on a side would belong to two patches, and paths from there would
    /// go astray.
    /// </summary>
    const float OffSide = 0.004f;

    /// <summary>Returns the point of a patch that is nearest to a given point, as seen from above.</summary>
    public Vector3 Nearest(int patch, Vector3 point)
    {
        ref readonly var one = ref Patches[patch];
        var x = Math.Clamp(point.X - X * Size, one.MinX * CellSize + OffSide, one.MaxX * CellSize - OffSide);
        var z = Math.Clamp(point.Z - Z * Size, one.MinZ * CellSize + OffSide, one.MaxZ * CellSize - OffSide);
        return new Vector3(x, one.HeightAt(x, z), z) + Corner;
    }
}
