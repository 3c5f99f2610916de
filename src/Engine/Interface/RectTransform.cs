using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// A rectangle of the interface, in canvas units with y up. The anchors are points of the parent, from (0, 0) at its lower left to (1, 1)
/// at its upper right. The rectangle's edges keep their distances from them. Its position is that of its pivot. On a canvas, world space is
/// the window, in pixels from its lower left.
/// </summary>
public sealed class RectTransform : Transform
{
    float depth;

    [Runtime]
    Vector2 size;

    /// <summary>The canvas that showed this rectangle last. It is notified of changes.</summary>
    [Runtime]
    internal Canvas? ShownBy
    {
        get;
        set
        {
            if (ReferenceEquals(field, value))
                return;
            Moved -= field?.Changed;
            field = value;
            Moved += value?.Changed;
        }
    }

    public Vector2 AnchorMin
    {
        get;
        set => ChangeSize(ref field, value);
    } = new(0.5f, 0.5f);

    public Vector2 AnchorMax
    {
        get;
        set => ChangeSize(ref field, value);
    } = new(0.5f, 0.5f);

    /// <summary>
    /// Point of the rectangle, from 0 to 1 on each axis, that defines its position and is the center of rotation and scaling.
    /// </summary>
    public Vector2 Pivot
    {
        get;
        set => ChangePosition(ref field, value);
    } = new(0.5f, 0.5f);

    /// <summary>Position of the pivot relative to the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get;
        set => ChangePosition(ref field, value);
    }

    /// <summary>Size of the rectangle minus the distance between its anchors. If the anchors coincide, this is its size.</summary>
    public Vector2 SizeDelta
    {
        get;
        set => ChangeSize(ref field, value);
    } = new(100f, 100f);

    /// <summary>Lower left corner relative to the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => AnchoredPosition - SizeDelta * Pivot;
        set
        {
            var change = value - OffsetMin;
            SizeDelta -= change;
            AnchoredPosition += change * (Vector2.One - Pivot);
        }
    }

    /// <summary>Upper right corner relative to the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => AnchoredPosition + SizeDelta * (Vector2.One - Pivot);
        set
        {
            var change = value - OffsetMax;
            SizeDelta += change;
            AnchoredPosition += change * Pivot;
        }
    }

    /// <summary>Size in canvas units. In a layout group, it is up to date only after the group's next layout.</summary>
    public Vector2 Size
    {
        get
        {
            RefreshWorld();
            return size;
        }
    }

    /// <summary>Lower left corner relative to the pivot.</summary>
    public Vector2 LocalMin => -Size * Pivot;

    /// <summary>Upper right corner relative to the pivot.</summary>
    public Vector2 LocalMax => Size * (Vector2.One - Pivot);

    public override Vector3 LocalPosition
    {
        get
        {
            RefreshWorld();
            return base.LocalPosition;
        }
        set
        {
            RefreshWorld();
            depth = value.Z;
            AnchoredPosition = new Vector2(value.X, value.Y) - AnchorOrigin();
            MarkMoved(); // The depth, rotation or scale may have changed without the anchored position.
        }
    }

    /// <summary>Changes the size without moving the anchors.</summary>
    public void SetSize(float width, float height) => SizeDelta = new Vector2(width, height) - ParentSize * (AnchorMax - AnchorMin);

    /// <summary>Fills the parent except for these margins.</summary>
    public void Stretch(float left = 0f, float bottom = 0f, float right = 0f, float top = 0f)
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        OffsetMin = new(left, bottom);
        OffsetMax = new(-right, -top);
    }

    /// <summary>Attaches a point of the rectangle, from 0 to 1 on each axis, to the same point of the parent.</summary>
    public void Pin(Vector2 point, Vector2 position, Vector2 size)
    {
        AnchorMin = AnchorMax = Pivot = point;
        AnchoredPosition = position;
        SizeDelta = size;
    }

    /// <summary>
    /// Returns whether a point in world space lies in the rectangle. On a canvas, the point is in pixels from the window's lower left.
    /// </summary>
    public bool Contains(Vector2 worldPoint)
    {
        var local = InverseTransformPoint(new(worldPoint, Position.Z));
        var (min, max) = (LocalMin, LocalMax);
        return local.X >= min.X && local.X <= max.X && local.Y >= min.Y && local.Y <= max.Y;
    }

    /// <summary>Bounding box in whole pixels, from the window's top left.</summary>
    internal PixelRectangle PixelBounds()
    {
        var (min, max) = (LocalMin, LocalMax);
        var height = Screen.Height;
        Vector3 a = TransformPoint(new(min, 0f));
        Vector3 b = TransformPoint(new(max, 0f));
        Vector3 c = TransformPoint(new(min.X, max.Y, 0f));
        Vector3 d = TransformPoint(new(max.X, min.Y, 0f));
        var (low, high) = (Vector3.Min(Vector3.Min(a, b), Vector3.Min(c, d)), Vector3.Max(Vector3.Max(a, b), Vector3.Max(c, d)));
        var (left, top) = ((int)MathF.Floor(low.X + 0.5f), (int)MathF.Floor(height - high.Y + 0.5f));
        return new(left, top, (int)MathF.Floor(high.X + 0.5f) - left, (int)MathF.Floor(height - low.Y + 0.5f) - top);
    }

    Vector2 ParentSize => Parent is RectTransform above ? above.Size : Vector2.Zero;

    Vector2 AnchorOrigin() =>
        Parent is RectTransform above ? above.Size * (AnchorMin + (AnchorMax - AnchorMin) * Pivot - above.Pivot) : Vector2.Zero;

    private protected override Vector3 UpdateLocalPosition(Vector3 current)
    {
        size = Parent is RectTransform above ? above.size * (AnchorMax - AnchorMin) + SizeDelta : SizeDelta;
        return new(AnchorOrigin() + AnchoredPosition, depth);
    }

    void ChangePosition(ref Vector2 field, Vector2 value)
    {
        if (Property.Change(ref field, value))
            MarkMoved();
    }

    void ChangeSize(ref Vector2 field, Vector2 value)
    {
        if (!Property.Change(ref field, value))
            return;
        MarkMoved();
        Arrangement.MarkChanged(this);
    }

    private protected override void OnChildrenChanged() => ShowChanged();

    protected internal override void OnEnabled() => ShowChanged();

    protected internal override void OnDisabled() => ShowChanged();

    /// <summary>Reports that the canvas's contents or their layout have changed.</summary>
    void ShowChanged()
    {
        Canvas.Of(this)?.MarkChanged();
        Arrangement.MarkChanged(this);
    }
}
