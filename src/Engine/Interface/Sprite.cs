using System.Numerics;

namespace ZarnEngine;

/// <summary>A part of a picture for the interface. Its border keeps its size when the middle is stretched.</summary>
public sealed class Sprite(Texture texture) : EngineObject
{
    public Texture Texture { get; } = texture;
    /// <summary>Left, bottom, right, top; pixels.</summary>
    public Vector4 Border { get; init; }
}
