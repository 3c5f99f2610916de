namespace ZarnEngine;

/// <summary>An image that a material or the interface can show.</summary>
public abstract class Texture : EngineObject
{
    public int Width { get; protected init; }
    public int Height { get; protected init; }

    /// <summary>The window's copy on the graphics card, which is disposed with the texture.</summary>
    public IDisposable? Uploaded { get; set; }

    internal override void Release()
    {
        Uploaded?.Dispose();
        Uploaded = null;
    }
}
