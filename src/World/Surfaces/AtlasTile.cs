using System.Numerics;

namespace ZarnWorld;

/// <summary>A region of a texture atlas, in pixels. Objects that share an atlas can share a material.</summary>
readonly record struct AtlasTile(Vector2 AtlasSize, int Left, int Top, int Width, int Height)
{
    /// <summary>Texture coordinates of a point in the tile, from 0,0 at the top left to 1,1.</summary>
    public Vector2 At(float x, float y) => new Vector2(Left + x * Width, Top + y * Height) / AtlasSize;

    /// <summary>The tile, flipped left to right.</summary>
    public AtlasTile Mirrored => this with { Left = Left + Width, Width = -Width };

    /// <summary>Shrinks the tile by a margin, in pixels, so that mipmaps don't mix in its neighbors.</summary>
    public AtlasTile Shrink(int edge) =>
        this with
        {
            Left = Left + edge,
            Top = Top + edge,
            Width = Width - 2 * edge,
            Height = Height - 2 * edge,
        };
}
