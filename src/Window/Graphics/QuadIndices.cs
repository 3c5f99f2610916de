using Silk.NET.OpenGL;

namespace ZarnWindow;

/// <summary>Indices that split quads into two triangles each. All quad buffers share them.</summary>
static class QuadIndices
{
    /// <summary>Number of quads that 16-bit indices can reach.</summary>
    public const int MaxQuads = 16384;

    static readonly uint buffer = Load();

    /// <summary>Binds the indices to the current vertex array.</summary>
    public static void Use() => Gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, buffer);

    static uint Load()
    {
        ReadOnlySpan<int> corners = [0, 1, 2, 0, 2, 3];
        var indices = new ushort[MaxQuads * 6];
        for (var i = 0; i < indices.Length; i++)
            indices[i] = (ushort)(i / 6 * 4 + corners[i % 6]);
        // Filled as an array of vertices, because the other target belongs to the current vertex array.
        return CardBuffer.Create<ushort>(BufferTargetARB.ArrayBuffer, indices);
    }
}
