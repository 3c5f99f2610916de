using System.Numerics;

namespace ZarnEngine;

/// <summary>A part of a picture for the interface. Its border keeps its size when the middle is stretched.</summary>
public sealed class Sprite(Texture texture) : EngineObject
{
    public Texture Texture { get; } = texture;

    /// <summary>Left, bottom, right, top; pixels, which are canvas units on the screen.</summary>
    public Vector4 Border { get; init; }

    /// <summary>The part of the picture that is shown: x and y of its top left, width, height; pixels. Zero is all of it.</summary>
    public Vector4 Region { get; init; }

    public Vector2 Size => Region.Z > 0f ? new(Region.Z, Region.W) : new(Texture.Width, Texture.Height);
    internal Vector2 TextureMin => new(Region.X / Texture.Width, Region.Y / Texture.Height);
    internal Vector2 TextureMax => TextureMin + Size / new Vector2(Texture.Width, Texture.Height);
}
