using Raylib_cs;

namespace ZarnWindow;

/// <summary>Two triangles for each four corners; all quads share them.</summary>
static unsafe class QuadIndices
{
    /// <summary>What 16-bit indices reach.</summary>
    public const int MaxQuads = 16384;

    static uint buffer;

    /// <summary>In the vertex array in use.</summary>
    public static void Use()
    {
        if (buffer == 0)
            Load();
        Rlgl.EnableVertexBufferElement(buffer);
    }

    /// <summary>The window is closed, and the buffer with it.</summary>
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
