/*
 * Tests the center of each patch cell against the marks, then covers the remaining cells with
 * rectangles of one kind each. Patches are cut one after another and share a scratch grid, which
 * is safe to reuse because a patch's cells are written before they are read. The bare tile isn't
 * changed.
 */
using System.Numerics;

namespace ZarnEngine;

/// <summary>Removes the ground under obstacles from a tile's patches, and turns the ground in doorways into separate patches.</summary>
static class TileMarking
{
    const int Cells = NavigationTile.Cells;

    /// <summary>Returns the tile with all marks applied.</summary>
    public static NavigationTile Mark(NavigationTile bare, ReadOnlySpan<GroundMark> marks)
    {
        if (marks.Length == 0)
            return bare;
        var patches = new List<GroundPatch>();
        var kinds = new short[Cells * Cells];
        foreach (var patch in bare.Patches)
            Cut(bare, patch, marks, kinds, patches);
        return new(bare.X, bare.Z, [.. patches]);
    }

    static void Cut(NavigationTile tile, in GroundPatch patch, ReadOnlySpan<GroundMark> marks, short[] kinds, List<GroundPatch> into)
    {
        var isMarked = false;
        for (int z = patch.MinZ; z < patch.MaxZ; z++)
        for (int x = patch.MinX; x < patch.MaxX; x++)
        {
            var (inX, inZ) = ((x + 0.5f) * NavigationTile.CellSize, (z + 0.5f) * NavigationTile.CellSize);
            var kind = GroundPatch.NoDoor;
            // Blocking wins regardless of the order of marks. Among doors, the last one containing
            // the point counts.
            foreach (var mark in marks)
                if (kind != GroundMark.Blocks && mark.Contains(tile.Corner + new Vector3(inX, patch.HeightAt(inX, inZ), inZ)))
                {
                    kind = mark.Door;
                    isMarked = true;
                }
            kinds[z * Cells + x] = kind;
        }
        if (!isMarked)
        {
            into.Add(patch);
            return;
        }

        for (int z = patch.MinZ; z < patch.MaxZ; z++)
        for (int x = patch.MinX; x < patch.MaxX; x++)
        {
            var kind = kinds[z * Cells + x];
            if (kind == GroundMark.Blocks)
                continue;
            var (maxX, maxZ) = (x + 1, z + 1);
            // Grows along x first, then adds rows that match over the full width. If only the last
            // cell of the first row in a 3×2 patch is blocked, this gives a 2×2 piece and a single
            // cell.
            while (maxX < patch.MaxX && kinds[z * Cells + maxX] == kind)
                maxX++;
            while (maxZ < patch.MaxZ && kinds.AsSpan(maxZ * Cells + x, maxX - x).IndexOfAnyExcept(kind) < 0)
                maxZ++;
            // Height and slopes refer to the tile's corner, so each piece keeps them unchanged.
            into.Add(patch with { MinX = (byte)x, MinZ = (byte)z, MaxX = (byte)maxX, MaxZ = (byte)maxZ, Door = kind });
            // Covered cells become blocked in the grid, so the scan skips them.
            for (var row = z; row < maxZ; row++)
                kinds.AsSpan(row * Cells + x, maxX - x).Fill(GroundMark.Blocks);
        }
    }
}
