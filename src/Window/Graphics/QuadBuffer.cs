using System.Numerics;
using Raylib_cs;

namespace ZarnWindow;

/// <summary>Quads that change from frame to frame, four corners each. <paramref name="layOut"/> tells the card where a corner's values lie,
/// from a byte offset on.</summary>
sealed unsafe class QuadBuffer<T>(Action<int> layOut) where T : unmanaged
{
    readonly uint array = Rlgl.LoadVertexArray();
    uint buffer;
    int capacity;

    public void Fill(ReadOnlySpan<T> corners)
    {
        if (corners.Length == 0) return;
        // The array in use would take over the buffers bound here.
        Rlgl.DisableVertexArray();
        if (corners.Length > capacity)
        {
            if (buffer != 0) Rlgl.UnloadVertexBuffer(buffer);
            capacity = (int)BitOperations.RoundUpToPowerOf2((uint)corners.Length);
            buffer = Rlgl.LoadVertexBuffer(null, capacity * sizeof(T), true);
        }
        fixed (T* first = corners) Rlgl.UpdateVertexBuffer(buffer, first, corners.Length * sizeof(T), 0);
    }

    public void Draw(int firstCorner, int count)
    {
        Rlgl.EnableVertexArray(array);
        QuadIndices.Use();
        for (var done = 0; done < count; done += QuadIndices.MaxQuads * 4)
        {
            Rlgl.EnableVertexBuffer(buffer);
            layOut((firstCorner + done) * sizeof(T));
            Rlgl.DrawVertexArrayElements(0, Math.Min(count - done, QuadIndices.MaxQuads * 4) / 4 * 6, null);
        }
    }
}
