using System.Numerics;

namespace ZarnEngine;

/// <summary>Heightfield of a tile and a rim around it: the solid spans above each cell, from bottom to top.</summary>
sealed class GroundColumns
{
    /// <summary>Extra cells around the tile. Ground near the tile's border may have its edge beyond it.</summary>
    public const int Rim = 4;

    public const int Side = NavigationTile.Cells + 2 * Rim;

    /// <summary>Tops that differ by less than this, in meters, count as one.</summary>
    const float SameTop = 0.1f;

    /// <summary>One span of a column, with the index of the next one above it, or −1.</summary>
    public struct Solid
    {
        public float Bottom;
        public float Top;
        public bool IsFlat;
        public int Above;
    }

    readonly int[] lowest = new int[Side * Side];
    Solid[] solids = new Solid[Side * Side * 2];
    int count;

    // For the solid being added: the span that it fills in each column it touches.
    readonly Solid[] filled = new Solid[Side * Side];
    readonly bool[] isMet = new bool[Side * Side];
    readonly List<int> met = [];

    public int LowestAt(int column) => lowest[column];

    public ref readonly Solid this[int solid] => ref solids[solid];

    /// <summary>Converts the shapes to columns. <paramref name="corner"/> is the tile's lower left.</summary>
    public void Fill(GroundShapes shapes, Vector2 corner)
    {
        Array.Fill(lowest, -1);
        count = 0;
        var origin = new Vector3(corner.X, 0f, corner.Y) - new Vector3(Rim * NavigationTile.CellSize, 0f, Rim * NavigationTile.CellSize);
        var next = 0;
        foreach (var (start, end) in shapes.Solids)
        {
            AddSurfaces(shapes.Corners, next, start, origin);
            for (var i = start; i < end; i += 3)
                Add(shapes.Corners, i, origin, isSolid: true);
            foreach (var column in met)
            {
                Put(column, filled[column].Bottom, filled[column].Top, filled[column].IsFlat);
                isMet[column] = false;
            }
            met.Clear();
            next = end;
        }
        AddSurfaces(shapes.Corners, next, shapes.Corners.Count, origin);
    }

    void AddSurfaces(List<Vector3> corners, int start, int end, Vector3 origin)
    {
        for (var i = start; i < end; i += 3)
            Add(corners, i, origin, isSolid: false);
    }

    void Add(List<Vector3> corners, int index, Vector3 origin, bool isSolid)
    {
        const float perMetre = 1f / NavigationTile.CellSize;
        var cells = new Vector3(perMetre, 1f, perMetre);
        var (a, b, c) = (corners[index], corners[index + 1], corners[index + 2]);
        var normal = Vector3.Cross(b - a, c - a);
        var up = normal.Y / normal.Length();
        // A solid's triangles may be wound either way.
        var isFlat = (isSolid ? MathF.Abs(up) : up) >= NavigationTile.LeastUp;

        Span<Vector3> whole = stackalloc Vector3[3] { (a - origin) * cells, (b - origin) * cells, (c - origin) * cells };
        Span<Vector3> fromRow = stackalloc Vector3[8];
        Span<Vector3> row = stackalloc Vector3[8];
        Span<Vector3> fromCell = stackalloc Vector3[8];
        Span<Vector3> cell = stackalloc Vector3[8];
        var (min, max) = (Vector3.Min(whole[0], Vector3.Min(whole[1], whole[2])), Vector3.Max(whole[0], Vector3.Max(whole[1], whole[2])));
        if (!(max.X > 0f && max.Z > 0f && min.X < Side && min.Z < Side))
            return;
        var (firstZ, lastZ) = (Math.Max((int)min.Z, 0), Math.Min((int)max.Z, Side - 1));
        for (var z = firstZ; z <= lastZ; z++)
        {
            var corner = Cut(whole, fromRow, 2, z, keepsAbove: true);
            corner = Cut(fromRow[..corner], row, 2, z + 1, keepsAbove: false);
            if (corner < 3)
                continue;
            var (left, right) = (float.MaxValue, float.MinValue);
            foreach (var point in row[..corner])
            {
                left = MathF.Min(left, point.X);
                right = MathF.Max(right, point.X);
            }
            var (firstX, lastX) = (Math.Max((int)left, 0), Math.Min((int)right, Side - 1));
            if (right < 0f)
                continue;
            for (var x = firstX; x <= lastX; x++)
            {
                var left2 = Cut(row[..corner], fromCell, 0, x, keepsAbove: true);
                left2 = Cut(fromCell[..left2], cell, 0, x + 1, keepsAbove: false);
                if (left2 < 3)
                    continue;
                var (bottom, top) = (float.MaxValue, float.MinValue);
                foreach (var point in cell[..left2])
                {
                    bottom = MathF.Min(bottom, point.Y);
                    top = MathF.Max(top, point.Y);
                }
                if (isSolid)
                    FillColumn(z * Side + x, bottom, top, isFlat);
                else
                    Put(z * Side + x, bottom, top, isFlat);
            }
        }
    }

    /// <summary>Clips a convex polygon at a line across x or z. Returns the number of corners of the remaining part.</summary>
    static int Cut(ReadOnlySpan<Vector3> outline, Span<Vector3> part, int axis, float at, bool keepsAbove)
    {
        var corners = 0;
        for (var i = 0; i < outline.Length; i++)
        {
            var (from, to) = (outline[i], outline[i + 1 == outline.Length ? 0 : i + 1]);
            var (a, b) = (from[axis] - at, to[axis] - at);
            if (!keepsAbove)
            {
                a = -a;
                b = -b;
            }
            if (a >= 0f)
                part[corners++] = from;
            if (a >= 0f != b >= 0f)
                part[corners++] = Vector3.Lerp(from, to, a / (a - b));
        }
        return corners;
    }

    void FillColumn(int column, float bottom, float top, bool isFlat)
    {
        ref var all = ref filled[column];
        if (!isMet[column])
        {
            isMet[column] = true;
            met.Add(column);
            all = new()
            {
                Bottom = bottom,
                Top = top,
                IsFlat = isFlat,
            };
            return;
        }
        all.IsFlat = Higher(all, top, isFlat);
        all.Bottom = MathF.Min(all.Bottom, bottom);
        all.Top = MathF.Max(all.Top, top);
    }

    /// <summary>Returns whether the top of two merged spans is flat: the higher one decides.</summary>
    static bool Higher(in Solid one, float top, bool isFlat) =>
        MathF.Abs(one.Top - top) <= SameTop ? one.IsFlat || isFlat
        : one.Top > top ? one.IsFlat
        : isFlat;

    /// <summary>Adds a span and merges it with those that it touches.</summary>
    void Put(int column, float bottom, float top, bool isFlat)
    {
        var (before, one) = (-1, lowest[column]);
        while (one >= 0 && solids[one].Top < bottom)
        {
            before = one;
            one = solids[one].Above;
        }
        while (one >= 0 && solids[one].Bottom <= top)
        {
            isFlat = Higher(solids[one], top, isFlat);
            bottom = MathF.Min(bottom, solids[one].Bottom);
            top = MathF.Max(top, solids[one].Top);
            one = solids[one].Above;
        }
        if (count == solids.Length)
            Array.Resize(ref solids, count * 2);
        solids[count] = new()
        {
            Bottom = bottom,
            Top = top,
            IsFlat = isFlat,
            Above = one,
        };
        if (before < 0)
            lowest[column] = count;
        else
            solids[before].Above = count;
        count++;
    }
}
