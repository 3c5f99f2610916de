using System.Numerics;

namespace ZarnWorld;

/// <summary>A part of a picture that several things share, in pixels; so they share a material too.</summary>
readonly record struct PictureTile(Vector2 Sheet, int Left, int Top, int Width, int Height)
{
    /// <summary>From 0,0 at the tile's top left to 1,1.</summary>
    public Vector2 At(float x, float y) => new Vector2(Left + x * Width, Top + y * Height) / Sheet;

    /// <summary>Its left side on the right.</summary>
    public PictureTile Mirrored => this with { Left = Left + Width, Width = -Width };

    /// <summary>Leaves room to the neighbours, which the picture's smaller copies would mix in.</summary>
    public PictureTile Within(int edge) =>
        this with
        {
            Left = Left + edge,
            Top = Top + edge,
            Width = Width - 2 * edge,
            Height = Height - 2 * edge,
        };
}
