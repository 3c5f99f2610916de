using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// A rectangle of the interface, in canvas units with y upwards. Its edges follow the parent's at the anchors
/// (0..1 of the parent); what lies between is the offset. Its pose is that of any transform: the position is the
/// pivot's, and on a canvas the world is the window in pixels from its lower left.
/// </summary>
public sealed class RectTransform : Transform
{
    float depth;

    [Runtime]
    Vector2 size;

    /// <summary>The canvas that last showed it and wants to know of changes.</summary>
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
        set
        {
            if (field != value)
            {
                field = value;
                Resized();
            }
        }
    } = new(0.5f, 0.5f);
    public Vector2 AnchorMax
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Resized();
            }
        }
    } = new(0.5f, 0.5f);

    /// <summary>The point of the rectangle (0..1) that is placed, turned and scaled about.</summary>
    public Vector2 Pivot
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                MarkMoved();
            }
        }
    } = new(0.5f, 0.5f);

    /// <summary>Where the pivot is, from the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                MarkMoved();
            }
        }
    }

    /// <summary>The rectangle's size less the distance of its anchors: its size, where these fall together.</summary>
    public Vector2 SizeDelta
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Resized();
            }
        }
    } = new(100f, 100f);

    /// <summary>Lower left corner from the lower left anchor.</summary>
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

    /// <summary>Upper right corner from the upper right anchor.</summary>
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

    /// <summary>Own size in canvas units; that of a widget in a layout group stands after the group's next layout.</summary>
    public Vector2 Size
    {
        get
        {
            RefreshWorld();
            return size;
        }
    }

    /// <summary>Lower left corner from the pivot.</summary>
    public Vector2 LocalMin => -Size * Pivot;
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
            MarkMoved(); // Its depth, rotation or scale may have changed alone.
        }
    }

    /// <summary>Changes the size and leaves the anchors where they are.</summary>
    public void SetSize(float width, float height) => SizeDelta = new Vector2(width, height) - ParentSize * (AnchorMax - AnchorMin);

    /// <summary>Covers the parent but for these margins.</summary>
    public void Stretch(float left = 0f, float bottom = 0f, float right = 0f, float top = 0f)
    {
        (AnchorMin, AnchorMax) = (Vector2.Zero, Vector2.One);
        (OffsetMin, OffsetMax) = (new(left, bottom), new(-right, -top));
    }

    /// <summary>Lies at one point of the parent (0..1), by the same point of its own.</summary>
    public void Pin(Vector2 point, Vector2 position, Vector2 size)
    {
        AnchorMin = AnchorMax = Pivot = point;
        (AnchoredPosition, SizeDelta) = (position, size);
    }

    /// <summary>World position; on a canvas: pixels from the window's lower left.</summary>
    public bool Contains(Vector2 worldPoint)
    {
        var local = InverseTransformPoint(new(worldPoint, Position.Z));
        var (min, max) = (LocalMin, LocalMax);
        return local.X >= min.X && local.X <= max.X && local.Y >= min.Y && local.Y <= max.Y;
    }

    /// <summary>Whole pixels around it, from the window's top left.</summary>
    internal PixelRectangle PixelBounds()
    {
        var (min, max) = (LocalMin, LocalMax);
        var height = Screen.Height;
        Vector3 a = TransformPoint(new(min, 0f)),
            b = TransformPoint(new(max, 0f)),
            c = TransformPoint(new(min.X, max.Y, 0f)),
            d = TransformPoint(new(max.X, min.Y, 0f));
        var (low, high) = (Vector3.Min(Vector3.Min(a, b), Vector3.Min(c, d)), Vector3.Max(Vector3.Max(a, b), Vector3.Max(c, d)));
        var (left, top) = ((int)MathF.Floor(low.X + 0.5f), (int)MathF.Floor(height - high.Y + 0.5f));
        return new(left, top, (int)MathF.Floor(high.X + 0.5f) - left, (int)MathF.Floor(height - low.Y + 0.5f) - top);
    }

    Vector2 ParentSize => Parent is RectTransform above ? above.Size : Vector2.Zero;

    Vector2 AnchorOrigin() =>
        Parent is RectTransform above ? above.Size * (AnchorMin + (AnchorMax - AnchorMin) * Pivot - above.Pivot) : Vector2.Zero;

    private protected override Vector3 PlaceUnderParent(Vector3 current)
    {
        size = Parent is RectTransform above ? above.size * (AnchorMax - AnchorMin) + SizeDelta : SizeDelta;
        return new(AnchorOrigin() + AnchoredPosition, depth);
    }

    void Resized()
    {
        MarkMoved();
        Arrangement.MarkChanged(this);
    }

    private protected override void OnChildrenChanged() => ShowChanged();

    protected internal override void OnEnabled() => ShowChanged();

    protected internal override void OnDisabled() => ShowChanged();

    /// <summary>What lies on the canvas is no longer the same.</summary>
    void ShowChanged()
    {
        Canvas.Of(this)?.MarkChanged();
        Arrangement.MarkChanged(this);
    }
}
