using System.Runtime.InteropServices;

namespace ZarnEngine;

/// <summary>The whole interface of a frame as textured quads, to be drawn over the 3D picture.</summary>
/// <remarks>
/// To draw it, read <see cref="Game.Interface"/>.<see cref="InterfaceState.Picture"/> once per frame (reading it updates it) and go through
/// the batches in order. For each one, set the clip rectangle and the texture, then draw its vertices, four per quad, without culling and
/// with plain alpha blending (colors aren't premultiplied). Positions are window pixels from the TOP left. Texture coordinates run from 0
/// to 1 from a texture's top left, so the window must flip render textures itself. While <see cref="Version"/> stays the same, so does
/// everything here except the content of the textures (see <see cref="PictureTexture.Version"/>).
/// </remarks>
public sealed class InterfacePicture
{
    InterfaceVertex[] vertices = new InterfaceVertex[4096];
    InterfaceBatch[] batches = new InterfaceBatch[64];
    int vertexCount;
    int batchCount;

    public int Version { get; private set; }
    public ReadOnlySpan<InterfaceVertex> Vertices => vertices.AsSpan(0, vertexCount);
    public ReadOnlySpan<InterfaceBatch> Batches => batches.AsSpan(0, batchCount);

    internal void Begin()
    {
        vertexCount = batchCount = 0;
        Version++;
    }

    /// <summary>
    /// Adds a quad and returns space for its four corners, to be written in order around the quad. The quad joins the last batch if texture
    /// and clip rectangle match.
    /// </summary>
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

/// <summary>Consecutive quads that share a texture and a clip rectangle.</summary>
public readonly record struct InterfaceBatch(Texture Texture, int FirstVertex, int VertexCount, PixelRectangle Clip);

/// <summary>A vertex of 20 bytes, ready for a vertex buffer.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public struct InterfaceVertex
{
    /// <summary>In pixels from the window's left edge.</summary>
    public float X;

    /// <summary>In pixels from the window's top edge.</summary>
    public float Y;

    public float U;
    public float V;
    public byte R;
    public byte G;
    public byte B;
    public byte A;
}

/// <summary>A rectangle in whole pixels from the window's top left.</summary>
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
