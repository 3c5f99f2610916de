using System.Numerics;
using Raylib_cs;

namespace ZarnWindow;

/// <summary>Quads that change from frame to frame, four corners each. <paramref name="layOut"/> tells the card where a corner's values lie,
/// from a byte offset on.</summary>
sealed unsafe class QuadBuffer<T>(Action<int> layOut)
    where T : unmanaged
{
    const int LeastCorners = 4096;

    readonly uint array = Rlgl.LoadVertexArray();
    uint buffer;
    int capacity;
    int? laidOutFrom;

    public void Fill(ReadOnlySpan<T> corners)
    {
        if (corners.Length == 0)
            return;
        // The array in use would take over the buffers bound here.
        Rlgl.DisableVertexArray();
        if (corners.Length > capacity)
        {
            if (buffer != 0)
                Rlgl.UnloadVertexBuffer(buffer);
            capacity = (int)BitOperations.RoundUpToPowerOf2((uint)Math.Max(corners.Length, LeastCorners));
            buffer = Rlgl.LoadVertexBuffer(null, capacity * sizeof(T), true);
            laidOutFrom = null;
        }
        fixed (T* first = corners)
            Rlgl.UpdateVertexBuffer(buffer, first, corners.Length * sizeof(T), 0);
    }

    /// <summary>
    /// The layout changes only for corners that indices don't reach from where it begins: a driver treats one that changes often in
    /// another way, and builds its programs anew for that.
    /// </summary>
    public void Draw(int firstCorner, int count)
    {
        const int reach = QuadIndices.MaxQuads * 4;
        Rlgl.EnableVertexArray(array);
        while (count > 0)
        {
            var inside = firstCorner % reach;
            var drawn = Math.Min(count, reach - inside);
            if (laidOutFrom != firstCorner - inside)
                LayOutFrom(firstCorner - inside);
            Rlgl.DrawVertexArrayElements(inside / 4 * 6, drawn / 4 * 6, null);
            (firstCorner, count) = (firstCorner + drawn, count - drawn);
        }
    }

    void LayOutFrom(int corner)
    {
        QuadIndices.Use();
        Rlgl.EnableVertexBuffer(buffer);
        layOut(corner * sizeof(T));
        laidOutFrom = corner;
    }
}
