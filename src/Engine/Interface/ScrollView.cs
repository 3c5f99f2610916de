using System.Numerics;

namespace ZarnEngine;

public sealed class ScrollView : Selectable
{
    public RectTransform? Content { get; set; }
    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;
    /// <summary>0 at the left and the bottom, 1 at the right and the top.</summary>
    public Vector2 NormalizedPosition { get; set; } = new(0f, 1f);
    /// <summary>Once per frame, never inside the setter.</summary>
    public Signal<Vector2> OnValueChanged { get; } = new();
}
