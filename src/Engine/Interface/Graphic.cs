namespace ZarnEngine;

/// <summary>Something drawn in the interface.</summary>
public abstract class Graphic : Component
{
    public Color Color { get; set; } = Color.White;
    /// <summary>Stops pointers, so that they don't reach what lies behind.</summary>
    public bool CatchesPointer { get; set; } = true;
    public RectTransform Rect => (RectTransform)Transform;
}
