using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// A rectangle of the interface, in canvas units with y upwards. Its edges follow the parent's at the anchors
/// (0..1 of the parent); what lies between is the offset.
/// </summary>
public sealed class RectTransform : Transform
{
    public Vector2 AnchorMin { get; set; } = new(0.5f, 0.5f);
    public Vector2 AnchorMax { get; set; } = new(0.5f, 0.5f);
    /// <summary>The point of the rectangle (0..1) that is placed, turned and scaled about.</summary>
    public Vector2 Pivot { get; set; } = new(0.5f, 0.5f);
    /// <summary>Of the pivot from the anchors.</summary>
    public Vector2 AnchoredPosition { get; set; }
    /// <summary>The rectangle's size less the distance of its anchors: its size, where these fall together.</summary>
    public Vector2 SizeDelta { get; set; } = new(100f, 100f);

    /// <summary>Lower left corner from the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => AnchoredPosition - SizeDelta * Pivot;
        set { var change = value - OffsetMin; SizeDelta -= change; AnchoredPosition += change * (Vector2.One - Pivot); }
    }

    /// <summary>Upper right corner from the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => AnchoredPosition + SizeDelta * (Vector2.One - Pivot);
        set { var change = value - OffsetMax; SizeDelta += change; AnchoredPosition += change * Pivot; }
    }

    /// <summary>Own size, worked out on demand.</summary>
    public Vector2 Size => (Parent is RectTransform above ? above.Size : Vector2.Zero) * (AnchorMax - AnchorMin) + SizeDelta;
}
