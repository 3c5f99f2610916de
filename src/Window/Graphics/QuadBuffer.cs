using System.Numerics;
using Silk.NET.OpenGL;

namespace ZarnWindow;

/// <summary>
/// Quads whose corners change often. <paramref name="layOut"/> sets the layout of a corner's values, starting at a byte offset.
/// </summary>
sealed unsafe class QuadBuffer<T>(Action<int> layOut)
    where T : unmanaged
{
    const int MinCorners = 4096;

    readonly uint array = Gl.GenVertexArray();
    uint buffer;
    int capacity;
    int? layoutStart;

    public void Fill(ReadOnlySpan<T> corners)
    {
        if (corners.Length == 0)
            return;
        if (corners.Length > capacity)
        {
            if (buffer != 0)
                Gl.DeleteBuffer(buffer);
            capacity = (int)BitOperations.RoundUpToPowerOf2((uint)Math.Max(corners.Length, MinCorners));
            buffer = CardBuffer.Create<T>(BufferTargetARB.ArrayBuffer, capacity);
            layoutStart = null;
        }
        CardBuffer.Write(BufferTargetARB.ArrayBuffer, buffer, corners);
    }

    /// <summary>
    /// Draws quads. Graphics drivers rebuild shader programs when the vertex layout changes, so its start only moves for corners that the
    /// 16-bit indices can't reach otherwise.
    /// </summary>
    public void Draw(int firstCorner, int count)
    {
        const int reach = QuadIndices.MaxQuads * 4;
        Gl.BindVertexArray(array);
        while (count > 0)
        {
            var inside = firstCorner % reach;
            var drawn = Math.Min(count, reach - inside);
            if (layoutStart != firstCorner - inside)
                LayOutFrom(firstCorner - inside);
            var firstIndex = (void*)(inside / 4 * 6 * sizeof(ushort));
            Gl.DrawElements(PrimitiveType.Triangles, (uint)(drawn / 4 * 6), DrawElementsType.UnsignedShort, firstIndex);
            firstCorner += drawn;
            count -= drawn;
        }
    }

    void LayOutFrom(int corner)
    {
        QuadIndices.Use();
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        layOut(corner * sizeof(T));
        layoutStart = corner;
    }
}
