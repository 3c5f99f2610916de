namespace ZarnWorld;

/// <summary>A part that the car was sold with. It's visible unless a fitted part replaces it.</summary>
public sealed class StockPart
{
    [Runtime]
    int covers;

    public CarPart Part { get; set; }
    public MeshRenderer Renderer { get; set; } = null!;

    /// <summary>Renderers that are hidden together with this part, such as its simplified form or the stands of a wing.</summary>
    public MeshRenderer[] Others { get; set; } = [];

    internal bool IsCovered => covers > 0;

    internal void Cover(int change)
    {
        covers += change;
        if (Renderer)
            Renderer.Enabled = !IsCovered;
        foreach (var other in Others)
            if (other)
                other.Enabled = !IsCovered;
    }
}
