namespace ZarnEngine;

/// <remarks>Merges cells into a few large rectangles, each of them nearly a plane.</remarks>
sealed partial class TileBuilder
{
    /// <summary>Maximum distance of a cell from its patch's plane, in meters. Curbs and stairs don't need patches of their own.</summary>
    const float MaxDeviation = 0.12f;

    // Cells of the growing patch, row by row.
    readonly int[] patchCells = new int[NavigationTile.Cells * NavigationTile.Cells];
    int width;
    int depth;
    PatchPlane plane;

    GroundPatch[] MergeCells()
    {
        var patches = new List<GroundPatch>();
        for (var z = 0; z < NavigationTile.Cells; z++)
        for (var x = 0; x < NavigationTile.Cells; x++)
        {
            var column = (z + Rim) * Side + x + Rim;
            for (var i = firstCell[column]; i < firstCell[column + 1]; i++)
                if (IsFree(i))
                    patches.Add(Grow(i, x, z));
        }
        return [.. patches];
    }

    bool IsFree(int cell) => cell >= 0 && cells[cell] is { IsKept: true, IsTaken: false };

    GroundPatch Grow(int seed, int x, int z)
    {
        patchCells[0] = seed;
        width = 1;
        depth = 1;
        plane = new(cells[seed].Height, 0f, 0f, 1, 1);
        var (canWiden, canDeepen) = (true, true);
        while (canWiden || canDeepen)
            if (canWiden && (width <= depth || !canDeepen))
                canWiden = x + width < NavigationTile.Cells && Widen();
            else
                canDeepen = z + depth < NavigationTile.Cells && Deepen();

        for (var row = 0; row < depth; row++)
        for (var i = 0; i < width; i++)
            cells[patchCells[row * NavigationTile.Cells + i]].IsTaken = true;
        // Move the plane's origin from the patch's middle to the tile's corner.
        var middleX = (x + plane.Width * 0.5f) * NavigationTile.CellSize;
        var middleZ = (z + plane.Depth * 0.5f) * NavigationTile.CellSize;
        return new()
        {
            MinX = (byte)x,
            MinZ = (byte)z,
            MaxX = (byte)(x + width),
            MaxZ = (byte)(z + depth),
            Door = GroundPatch.NoDoor,
            Height = plane.Middle - plane.SlopeX * middleX - plane.SlopeZ * middleZ,
            SlopeX = plane.SlopeX,
            SlopeZ = plane.SlopeZ,
        };
    }

    bool Widen()
    {
        for (var row = 0; row < depth; row++)
        {
            var cell = cells[patchCells[row * NavigationTile.Cells + width - 1]].Right;
            if (!IsFree(cell) || row > 0 && cells[patchCells[(row - 1) * NavigationTile.Cells + width]].Far != cell)
                return false;
            patchCells[row * NavigationTile.Cells + width] = cell;
        }
        var before = plane;
        width++;
        if (IsEven(width - 1, 0) || FitPlane())
            return true;
        width--;
        plane = before;
        return false;
    }

    bool Deepen()
    {
        for (var i = 0; i < width; i++)
        {
            var cell = cells[patchCells[(depth - 1) * NavigationTile.Cells + i]].Far;
            if (!IsFree(cell) || i > 0 && cells[patchCells[depth * NavigationTile.Cells + i - 1]].Right != cell)
                return false;
            patchCells[depth * NavigationTile.Cells + i] = cell;
        }
        var before = plane;
        depth++;
        if (IsEven(0, depth - 1) || FitPlane())
            return true;
        depth--;
        plane = before;
        return false;
    }

    /// <summary>
    /// Fits a plane to all cells of the patch by least squares. Returns false if one of them lies too far off it. The cells always fill a
    /// whole rectangle, so each slope can be computed on its own.
    /// </summary>
    bool FitPlane()
    {
        var (sum, sumX, sumZ) = (0f, 0f, 0f);
        var (halfX, halfZ) = ((width - 1) * 0.5f, (depth - 1) * 0.5f);
        for (var row = 0; row < depth; row++)
        for (var i = 0; i < width; i++)
        {
            var height = cells[patchCells[row * NavigationTile.Cells + i]].Height;
            sum += height;
            sumX += height * (i - halfX);
            sumZ += height * (row - halfZ);
        }
        var all = (float)(width * depth);
        var slopeX = width == 1 ? 0f : sumX / (all * (width * width - 1) / 12f) / NavigationTile.CellSize;
        var slopeZ = depth == 1 ? 0f : sumZ / (all * (depth * depth - 1) / 12f) / NavigationTile.CellSize;
        plane = new(sum / all, slopeX, slopeZ, width, depth);
        return IsEven(0, 0);
    }

    /// <summary>Returns whether all cells lie near the plane, starting at the given column and row.</summary>
    bool IsEven(int fromColumn, int fromRow)
    {
        for (var row = fromRow; row < depth; row++)
        for (var i = fromColumn; i < width; i++)
        {
            if (MathF.Abs(cells[patchCells[row * NavigationTile.Cells + i]].Height - plane.HeightAt(i, row)) > MaxDeviation)
                return false;
        }
        return true;
    }

    /// <summary>A plane through the cells of a patch.</summary>
    /// <param name="Middle">Height in the middle, in meters.</param>
    /// <param name="SlopeX">Rise per meter along x.</param>
    /// <param name="SlopeZ">Rise per meter along z.</param>
    /// <param name="Width">
    /// Width of the patch, in cells, when the plane was fitted. It still defines the middle after the patch has grown.
    /// </param>
    /// <param name="Depth">Depth of the patch, in cells, when the plane was fitted.</param>
    readonly record struct PatchPlane(float Middle, float SlopeX, float SlopeZ, int Width, int Depth)
    {
        public float HeightAt(int column, int row) =>
            Middle + (SlopeX * (column - (Width - 1) * 0.5f) + SlopeZ * (row - (Depth - 1) * 0.5f)) * NavigationTile.CellSize;
    }
}
