namespace ZarnEngine;

/// <summary>A picture that a material or the interface can show.</summary>
public abstract class Texture : EngineObject
{
    public int Width { get; protected init; }
    public int Height { get; protected init; }
}
