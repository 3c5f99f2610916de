using ZarnEngine;

namespace ZarnContent;

/// <summary>A part that the car was sold with. It shows while nothing fitted covers it.</summary>
public sealed class StockPart
{
    [Runtime] int covers;

    public CarPart Part { get; set; }
    public MeshRenderer Renderer { get; set; } = null!;

    internal void Cover(int change)
    {
        covers += change;
        if (Renderer) Renderer.Enabled = covers <= 0;
    }
}
