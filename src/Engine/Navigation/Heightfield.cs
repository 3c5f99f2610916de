using System.Numerics;

namespace ZarnEngine;

/// <summary>Heightfield of a tile and a rim around it: the solid spans above each cell, from bottom to top.</summary>
sealed class Heightfield
{
    /// <summary>Width of the rim around the tile, in cells. Walls and drops just outside the tile also limit the ground inside.</summary>
    public const int Rim = 4;

    public const int Side = NavigationTile.Cells + 2 * Rim;

    /// <summary>Difference in height, in meters, up to which the tops of two spans count as equally high.</summary>
    const float SameTop = 0.1f;

    /// <summary>One span of a column, with the index of the next one above it, or −1.</summary>
    public struct SolidSpan
    {
        public float Bottom;
        public float Top;
        public bool IsFlat;
        public int Above;
    }

    readonly int[] lowest = new int[Side * Side];
    SolidSpan[] spans = new SolidSpan[Side * Side * 2];
    int count;

    // For the solid being added: the span that it fills in each column it touches.
    readonly SolidSpan[] pendingSpans = new SolidSpan[Side * Side];
    readonly bool[] isPending = new bool[Side * Side];
    readonly List<int> pendingColumns = [];

    public int LowestAt(int column) => lowest[column];

    public ref readonly SolidSpan this[int index] => ref spans[index];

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
            foreach (var column in pendingColumns)
            {
                AddSpan(column, pendingSpans[column].Bottom, pendingSpans[column].Top, pendingSpans[column].IsFlat);
                isPending[column] = false;
            }
            pendingColumns.Clear();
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
        const float perMeter = 1f / NavigationTile.CellSize;
        var cells = new Vector3(perMeter, 1f, perMeter);
        var (a, b, c) = (corners[index], corners[index + 1], corners[index + 2]);
        var normal = Vector3.Cross(b - a, c - a);
        var up = normal.Y / normal.Length();
        // A solid's triangles may be wound either way.
        var isFlat = (isSolid ? MathF.Abs(up) : up) >= NavigationTile.MinUp;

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
            var rowCorners = Cut(whole, fromRow, 2, z, keepsAbove: true);
            rowCorners = Cut(fromRow[..rowCorners], row, 2, z + 1, keepsAbove: false);
            if (rowCorners < 3)
                continue;
            var (left, right) = (float.MaxValue, float.MinValue);
            foreach (var point in row[..rowCorners])
            {
                left = MathF.Min(left, point.X);
                right = MathF.Max(right, point.X);
            }
            var (firstX, lastX) = (Math.Max((int)left, 0), Math.Min((int)right, Side - 1));
            if (right < 0f)
                continue;
            for (var x = firstX; x <= lastX; x++)
            {
                var cellCorners = Cut(row[..rowCorners], fromCell, 0, x, keepsAbove: true);
                cellCorners = Cut(fromCell[..cellCorners], cell, 0, x + 1, keepsAbove: false);
                if (cellCorners < 3)
                    continue;
                var (bottom, top) = (float.MaxValue, float.MinValue);
                foreach (var point in cell[..cellCorners])
                {
                    bottom = MathF.Min(bottom, point.Y);
                    top = MathF.Max(top, point.Y);
                }
                if (isSolid)
                    FillColumn(z * Side + x, bottom, top, isFlat);
                else
                    AddSpan(z * Side + x, bottom, top, isFlat);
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
        ref var pending = ref pendingSpans[column];
        if (!isPending[column])
        {
            isPending[column] = true;
            pendingColumns.Add(column);
            pending = new()
            {
                Bottom = bottom,
                Top = top,
                IsFlat = isFlat,
            };
            return;
        }
        pending.IsFlat = IsMergedTopFlat(pending, top, isFlat);
        pending.Bottom = MathF.Min(pending.Bottom, bottom);
        pending.Top = MathF.Max(pending.Top, top);
    }

    /// <summary>Returns whether the top of two merged spans is flat: the higher one decides.</summary>
    static bool IsMergedTopFlat(in SolidSpan span, float top, bool isFlat)
    {
        if (MathF.Abs(span.Top - top) <= SameTop)
            return span.IsFlat || isFlat;
        return span.Top > top ? span.IsFlat : isFlat;
    }

    /// <summary>Adds a span and merges it with those that it touches.</summary>
    void AddSpan(int column, float bottom, float top, bool isFlat)
    {
        var (before, next) = (-1, lowest[column]);
        while (next >= 0 && spans[next].Top < bottom)
        {
            before = next;
            next = spans[next].Above;
        }
        while (next >= 0 && spans[next].Bottom <= top)
        {
            isFlat = IsMergedTopFlat(spans[next], top, isFlat);
            bottom = MathF.Min(bottom, spans[next].Bottom);
            top = MathF.Max(top, spans[next].Top);
            next = spans[next].Above;
        }
        if (count == spans.Length)
            Array.Resize(ref spans, count * 2);
        spans[count] = new()
        {
            Bottom = bottom,
            Top = top,
            IsFlat = isFlat,
            Above = next,
        };
        if (before < 0)
            lowest[column] = count;
        else
            spans[before].Above = count;
        count++;
    }
}
