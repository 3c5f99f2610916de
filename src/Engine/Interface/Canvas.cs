using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// The root of an interface: fills the window, whatever its size, in units of the reference size. That much always
/// fits; a window of another shape has more room on one axis.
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

    /// <summary>Higher ones lie above.</summary>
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

    /// <summary>Arrow keys and gamepads walk its widgets. Off for what is shown while driving.</summary>
    public bool TakesFocus { get; set; } = true;

    /// <summary>Pixels a canvas unit.</summary>
    [Runtime]
    public float ScaleFactor { get; private set; } = 1f;

    [Runtime]
    internal bool IsChanged { get; private set; } = true;

    /// <summary>What the last layout showed, the lowest first.</summary>
    internal ReadOnlySpan<ShownGraphic> Shown => shown.Graphics;

    /// <summary>The one that an object lies on; of nested ones the outermost, which shows them all.</summary>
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

    /// <summary>The same as a call that transforms can hold.</summary>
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

    /// <summary>Goes through the tree anew; finds layout groups whose size has changed.</summary>
    internal void Refresh(Arrangement arrangement, PixelRectangle window)
    {
        IsChanged = false;
        shown.Collect(this, arrangement, window);
    }
}
