using System.Numerics;

namespace ZarnEngine;

/// <summary>Places the children of its object and gives them their size.</summary>
public abstract class LayoutGroup : Component
{
    /// <summary>Left, bottom, right, top; canvas units.</summary>
    public Vector4 Padding
    {
        get;
        set
        {
            field = value;
            MarkChanged();
        }
    }

    /// <summary>Where the children lie when there is room left.</summary>
    public TextAlignment Alignment
    {
        get;
        set
        {
            field = value;
            MarkChanged();
        }
    }

    /// <summary>The object's size when its children were last placed.</summary>
    [Runtime]
    internal Vector2 ArrangedSize = new(-1f);

    [Runtime]
    readonly List<RectTransform> children = [];

    private protected RectTransform Rect => (RectTransform)Transform;

    internal abstract float PreferredSize(int axis);

    /// <summary>Places and sizes the children along one axis; the width (axis 0) comes first.</summary>
    internal abstract void Arrange(int axis);

    /// <summary>Those that take part, in their order.</summary>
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

    private protected void MarkChanged() => Arrangement.MarkChanged(Transform as RectTransform);

    protected internal override void OnEnabled() => MarkChanged();

    private protected float PaddingOf(int axis) => axis == 0 ? Padding.X + Padding.Z : Padding.Y + Padding.W;

    private protected float SizeOf(int axis) => axis == 0 ? Rect.Size.X : Rect.Size.Y;

    /// <summary>0 at the left or top, 1 at the right or bottom.</summary>
    private protected float AlignmentOf(int axis) => (axis == 0 ? (int)Alignment % 3 : (int)Alignment / 3) * 0.5f;

    /// <summary>From the left or the top edge.</summary>
    private protected static void Place(RectTransform child, int axis, float start, float length)
    {
        var (anchorMin, anchorMax, size, position) = (child.AnchorMin, child.AnchorMax, child.SizeDelta, child.AnchoredPosition);
        if (axis == 0)
        {
            (anchorMin.X, anchorMax.X, size.X) = (0f, 0f, length);
            position.X = start + length * child.Pivot.X;
        }
        else
        {
            (anchorMin.Y, anchorMax.Y, size.Y) = (1f, 1f, length);
            position.Y = -start - length * (1f - child.Pivot.Y);
        }
        child.AnchorMin = anchorMin;
        child.AnchorMax = anchorMax;
        child.SizeDelta = size;
        child.AnchoredPosition = position;
    }
}
