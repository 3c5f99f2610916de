namespace ZarnEngine;

/// <summary>Something drawn in the interface.</summary>
public abstract class Graphic : Component
{
    public Color Color
    {
        get;
        set => Change(ref field, value);
    } = Color.White;

    /// <summary>Whether the graphic blocks the pointer from whatever is behind it.</summary>
    public bool CatchesPointer { get; set; } = true;

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>Color that a widget lays over this graphic to show its state.</summary>
    [Runtime]
    internal Color Overlay
    {
        get;
        set => Change(ref field, value);
    }

    internal Color ShownColor
    {
        get
        {
            var (over, under) = (Overlay, Color);
            if (over.A <= 0f)
                return under;
            var opacity = over.A + under.A * (1f - over.A);
            var share = over.A / opacity;
            return new(
                under.R + (over.R - under.R) * share,
                under.G + (over.G - under.G) * share,
                under.B + (over.B - under.B) * share,
                opacity
            );
        }
    }

    internal abstract void Paint(Painter painter);

    /// <summary>Sets a property that affects the look, but not the size.</summary>
    private protected void Change<T>(ref T field, T value)
    {
        if (Property.Change(ref field, value))
            Repaint();
    }

    /// <summary>Requests a repaint after a change that doesn't affect the size.</summary>
    private protected void Repaint() => (Transform as RectTransform)?.ShownBy?.MarkChanged();

    protected internal override void OnCreated()
    {
        if (Transform is not RectTransform)
            throw new InvalidOperationException($"{Name} needs a rectangle: make its object with SceneObject.NewRect.");
    }

    protected internal override void OnEnabled() => Canvas.Of(Transform)?.MarkChanged();

    protected internal override void OnDisabled() => Repaint();
}
