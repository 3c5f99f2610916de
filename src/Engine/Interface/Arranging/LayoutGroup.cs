using System.Numerics;

namespace ZarnEngine;

/// <summary>Sets the positions and sizes of its object's children.</summary>
public abstract class LayoutGroup : Component
{
    /// <summary>Left, bottom, right and top padding, in canvas units.</summary>
    public Vector4 Padding
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Position of the children if there is room left.</summary>
    public TextAlignment Alignment
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Size of the object when its children were last arranged.</summary>
    [Runtime]
    internal Vector2 ArrangedSize = new(-1f);

    [Runtime]
    readonly List<RectTransform> children = [];

    private protected RectTransform Rect => (RectTransform)Transform;

    internal abstract float PreferredSize(int axis);

    /// <summary>Sets the children's positions and sizes along one axis. The width (axis 0) comes first.</summary>
    internal abstract void Arrange(int axis);

    /// <summary>Returns the children that take part in the layout, in order.</summary>
    private protected List<RectTransform> Children()
    {
        children.Clear();
        for (var i = 0; i < Transform.ChildCount; i++)
            if (
                Transform.GetChild(i) is RectTransform { IsDestroyed: false, SceneObject.ActiveSelf: true } child
                && child.SceneObject.GetComponent<LayoutElement>() is not { IsIgnored: true }
            )
                children.Add(child);
        return children;
    }

    /// <summary>Sets a property that affects the layout.</summary>
    private protected void Change<T>(ref T field, T value)
    {
        if (Property.Change(ref field, value))
            MarkChanged();
    }

    private protected void MarkChanged() => Arrangement.MarkChanged(Transform as RectTransform);

    protected internal override void OnEnabled() => MarkChanged();

    private protected float PaddingOf(int axis) => axis == 0 ? Padding.X + Padding.Z : Padding.Y + Padding.W;

    private protected float SizeOf(int axis) => axis == 0 ? Rect.Size.X : Rect.Size.Y;

    /// <summary>Returns 0 for the left or top, 0.5 for the middle and 1 for the right or bottom.</summary>
    private protected float AlignmentOf(int axis) => (axis == 0 ? (int)Alignment % 3 : (int)Alignment / 3) * 0.5f;

    /// <summary>Places a child at a distance from the left or top edge.</summary>
    private protected static void Place(RectTransform child, int axis, float start, float length)
    {
        var (anchorMin, anchorMax, size, position) = (child.AnchorMin, child.AnchorMax, child.SizeDelta, child.AnchoredPosition);
        if (axis == 0)
        {
            anchorMin.X = 0f;
            anchorMax.X = 0f;
            size.X = length;
            position.X = start + length * child.Pivot.X;
        }
        else
        {
            anchorMin.Y = 1f;
            anchorMax.Y = 1f;
            size.Y = length;
            position.Y = -start - length * (1f - child.Pivot.Y);
        }
        child.AnchorMin = anchorMin;
        child.AnchorMax = anchorMax;
        child.SizeDelta = size;
        child.AnchoredPosition = position;
    }
}
