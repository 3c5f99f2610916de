namespace ZarnEngine;

/// <summary>What the window reads to draw a picture, and what it tells back.</summary>
public sealed class DrawingState
{
    public int Width { get; set; } = 1280;
    public int Height { get; set; } = 720;
    public int FrameLimit { get; set; } = 60;
    public bool VerticalSync { get; set; } = true;
    public bool IsFullScreen { get; set; }
    public float RenderScale { get; set; } = 1f;
    public Surroundings Surroundings { get; } = new();
}
