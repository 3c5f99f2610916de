using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// The root of an interface. It is scaled so that an area of <see cref="ReferenceSize"/> always fits into the window. If the window has
/// another shape, there is extra room on one axis.
/// </summary>
public sealed class Canvas : Component
{
    [Runtime]
    readonly ShownList shown = new();

    public Vector2 ReferenceSize
    {
        get;
        set
        {
            field = value;
            MarkChanged();
        }
    } = new(1920f, 1080f);

    /// <summary>Canvases with a higher order are drawn on top.</summary>
    public int SortingOrder
    {
        get;
        set
        {
            field = value;
            if (IsActiveAndEnabled)
                Game.Current.Interface.Sort();
        }
    }

    /// <summary>
    /// Whether arrow keys and gamepads can move the focus to widgets on this canvas. Turn it off for anything visible while driving.
    /// </summary>
    public bool TakesFocus { get; set; } = true;

    /// <summary>
    /// Whether this is a bar that stays above the pages, like the player's money. Only the up arrow leads here from a page, and the focus
    /// never starts here by itself.
    /// </summary>
    public bool IsBar { get; set; }

    /// <summary>Pixels per canvas unit.</summary>
    [Runtime]
    public float ScaleFactor { get; private set; } = 1f;

    [Runtime]
    internal bool IsChanged { get; private set; } = true;

    /// <summary>Graphics of the last layout, in drawing order.</summary>
    internal ReadOnlySpan<ShownGraphic> Shown => shown.Graphics;

    /// <summary>
    /// Returns the canvas that an object lies on. If canvases are nested, this is the outermost one, which draws them all.
    /// </summary>
    public static Canvas? Of(Transform? transform)
    {
        Canvas? found = null;
        for (; transform is not null; transform = transform.Parent)
            if (transform.SceneObject.GetComponent<Canvas>() is { } canvas)
                found = canvas;
        return found;
    }

    internal bool IsRoot => ReferenceEquals(Of(Transform), this);

    internal void MarkChanged() => IsChanged = true;

    /// <summary>
    /// <see cref="MarkChanged"/> as a stored delegate, so that transforms can add it to their events and remove it again.
    /// </summary>
    [Runtime]
    internal Action Changed { get; }

    public Canvas() => Changed = MarkChanged;

    protected internal override void OnCreated()
    {
        if (Transform is not RectTransform)
            throw new InvalidOperationException($"The canvas {Name} needs a rectangle: make its object with SceneObject.NewRect.");
    }

    protected internal override void OnEnabled()
    {
        IsChanged = true;
        Game.Current.Interface.Add(this);
    }

    protected internal override void OnDisabled() => Game.Current.Interface.Remove(this);

    internal void FitWindow(int width, int height)
    {
        var scale = MathF.Min(width / ReferenceSize.X, height / ReferenceSize.Y);
        var size = new Vector2(width, height) / scale;
        var rect = (RectTransform)Transform;
        if (ScaleFactor == scale && rect.SizeDelta == size && rect.LocalScale.X == scale)
            return;
        ScaleFactor = scale;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new(0.5f);
        rect.SizeDelta = size;
        rect.LocalScale = new(scale, scale, 1f);
        rect.LocalPosition = new(width * 0.5f, height * 0.5f, 0f);
        MarkChanged();
    }

    /// <summary>Collects the graphics again, and finds layout groups whose size has changed.</summary>
    internal void Refresh(Arrangement arrangement, PixelRectangle window)
    {
        IsChanged = false;
        shown.Collect(this, arrangement, window);
    }
}
