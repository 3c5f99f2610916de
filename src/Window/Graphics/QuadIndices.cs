using Raylib_cs;

namespace ZarnWindow;

/// <summary>Indices that split quads into two triangles each. All quad buffers share them.</summary>
static unsafe class QuadIndices
{
    /// <summary>Number of quads that 16-bit indices can reach.</summary>
    public const int MaxQuads = 16384;

    static uint buffer;

    /// <summary>Binds the indices to the current vertex array.</summary>
    public static void Use()
    {
        if (buffer == 0)
            Load();
        Rlgl.EnableVertexBufferElement(buffer);
    }

    /// <summary>Resets the buffer, which is gone once the window has closed.</summary>
    public static void Forget() => buffer = 0;

    static void Load()
    {
        ReadOnlySpan<int> corners = [0, 1, 2, 0, 2, 3];
        var indices = new ushort[MaxQuads * 6];
        for (var i = 0; i < indices.Length; i++)
            indices[i] = (ushort)(i / 6 * 4 + corners[i % 6]);
        fixed (ushort* first = indices)
            buffer = Rlgl.LoadVertexBufferElement(first, indices.Length * sizeof(ushort), false);
    }
}
