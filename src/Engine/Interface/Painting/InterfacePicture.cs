using System.Runtime.InteropServices;

namespace ZarnEngine;

/// <summary>
/// The whole interface of this frame as textured quads, to be drawn over the 3D picture. How to draw it: read
/// <see cref="Game.Interface"/>.<see cref="InterfaceState.Picture"/> once per frame (it is worked out at that read)
/// and go through the batches in order. For each one set the clip rectangle and the texture, then draw its vertices,
/// four a quad, without culling, with plain alpha blending (colours aren't multiplied by their opacity).
/// Everything is in window pixels from the TOP left; texture points run 0..1 from a picture's top left, so the
/// window must turn render textures the right way up itself. While <see cref="Version"/> stays the same, so does
/// everything here but the content of the textures (see <see cref="PictureTexture.Version"/>).
/// </summary>
public sealed class InterfacePicture
{
    InterfaceVertex[] vertices = new InterfaceVertex[4096];
    InterfaceBatch[] batches = new InterfaceBatch[64];
    int vertexCount,
        batchCount;

    public int Version { get; private set; }
    public ReadOnlySpan<InterfaceVertex> Vertices => vertices.AsSpan(0, vertexCount);
    public ReadOnlySpan<InterfaceBatch> Batches => batches.AsSpan(0, batchCount);

    internal void Begin()
    {
        vertexCount = batchCount = 0;
        Version++;
    }

    /// <summary>Room for one quad, corners in a row around it; joins the last batch where texture and clip agree.</summary>
    internal Span<InterfaceVertex> AddQuad(Texture texture, in PixelRectangle clip)
    {
        if (batchCount == 0 || !ReferenceEquals(batches[batchCount - 1].Texture, texture) || batches[batchCount - 1].Clip != clip)
        {
            if (batchCount == batches.Length)
                Array.Resize(ref batches, batchCount * 2);
            batches[batchCount++] = new(texture, vertexCount, 0, clip);
        }
        if (vertexCount + 4 > vertices.Length)
            Array.Resize(ref vertices, vertices.Length * 2);
        ref var batch = ref batches[batchCount - 1];
        batch = batch with { VertexCount = batch.VertexCount + 4 };
        vertexCount += 4;
        return vertices.AsSpan(vertexCount - 4, 4);
    }
}

/// <summary>Neighbouring quads that share texture and clip rectangle.</summary>
public readonly record struct InterfaceBatch(Texture Texture, int FirstVertex, int VertexCount, PixelRectangle Clip);

/// <summary>Twenty bytes, ready for a vertex buffer.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public struct InterfaceVertex
{
    /// <summary>Pixels from the window's top left.</summary>
    public float X,
        Y;
    public float U,
        V;
    public byte R,
        G,
        B,
        A;
}

/// <summary>Whole pixels from the window's top left.</summary>
public readonly record struct PixelRectangle(int X, int Y, int Width, int Height)
{
    internal bool IsEmpty => Width <= 0 || Height <= 0;

    internal PixelRectangle Intersect(PixelRectangle other)
    {
        var (x, y) = (Math.Max(X, other.X), Math.Max(Y, other.Y));
        return new(
            x,
            y,
            Math.Max(Math.Min(X + Width, other.X + other.Width) - x, 0),
            Math.Max(Math.Min(Y + Height, other.Y + other.Height) - y, 0)
        );
    }

    internal bool Contains(float x, float y) => x >= X && x < X + Width && y >= Y && y < Y + Height;
}
