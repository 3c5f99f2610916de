using System.Numerics;

namespace ZarnEngine;

/// <summary>A part of a texture for the interface. Its border keeps its size when the sprite is stretched.</summary>
public sealed class Sprite(Texture texture) : EngineObject
{
    public Texture Texture { get; } = texture;

    /// <summary>
    /// Widths of the left, bottom, right and top border, in pixels of the texture. On screen, each pixel becomes one canvas unit, or less
    /// if there is too little room.
    /// </summary>
    public Vector4 Border { get; init; }

    /// <summary>Part of the texture to show, in pixels: left, top, width, height. Zero shows all of it.</summary>
    public Vector4 Region { get; init; }

    public Vector2 Size => Region.Z > 0f ? new(Region.Z, Region.W) : new(Texture.Width, Texture.Height);
    internal Vector2 TextureMin => new(Region.X / Texture.Width, Region.Y / Texture.Height);
    internal Vector2 TextureMax => TextureMin + Size / new Vector2(Texture.Width, Texture.Height);
}
