using System.Numerics;
using Raylib_cs;

namespace ZarnWindow;

/// <summary>
/// Quads whose corners change often. <paramref name="layOut"/> sets the layout of a corner's values, starting at a byte offset.
/// </summary>
sealed unsafe class QuadBuffer<T>(Action<int> layOut)
    where T : unmanaged
{
    const int MinCorners = 4096;

    readonly uint array = Rlgl.LoadVertexArray();
    uint buffer;
    int capacity;
    int? layoutStart;

    public void Fill(ReadOnlySpan<T> corners)
    {
        if (corners.Length == 0)
            return;
        Rlgl.DisableVertexArray();
        if (corners.Length > capacity)
        {
            if (buffer != 0)
                Rlgl.UnloadVertexBuffer(buffer);
            capacity = (int)BitOperations.RoundUpToPowerOf2((uint)Math.Max(corners.Length, MinCorners));
            buffer = Rlgl.LoadVertexBuffer(null, capacity * sizeof(T), true);
            layoutStart = null;
        }
        fixed (T* first = corners)
            Rlgl.UpdateVertexBuffer(buffer, first, corners.Length * sizeof(T), 0);
    }

    /// <summary>
    /// Draws quads. Graphics drivers rebuild shader programs when the vertex layout changes, so its start only moves for corners that the
    /// 16-bit indices can't reach otherwise.
    /// </summary>
    public void Draw(int firstCorner, int count)
    {
        const int reach = QuadIndices.MaxQuads * 4;
        Rlgl.EnableVertexArray(array);
        while (count > 0)
        {
            var inside = firstCorner % reach;
            var drawn = Math.Min(count, reach - inside);
            if (layoutStart != firstCorner - inside)
                LayOutFrom(firstCorner - inside);
            Rlgl.DrawVertexArrayElements(inside / 4 * 6, drawn / 4 * 6, null);
            firstCorner += drawn;
            count -= drawn;
        }
    }

    void LayOutFrom(int corner)
    {
        QuadIndices.Use();
        Rlgl.EnableVertexBuffer(buffer);
        layOut(corner * sizeof(T));
        layoutStart = corner;
    }
}
