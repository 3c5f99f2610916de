using System.Numerics;

namespace Nimbo.UI;

/// <summary>Computes the content position that brings a child of a scroll view into view.</summary>
public static class ScrollUtils
{
    public static Vector2 GetSnapToPositionToBringChildIntoView(ScrollView view, RectTransform child)
    {
        Game.Current.Interface.Refresh();
        var (viewport, place) = (view.Transform.LocalPosition, child.LocalPosition);
        return new(-(viewport.X + place.X), -(viewport.Y + place.Y));
    }

    public static Vector2 GetAnchoredSnapToPositionToBringChildIntoView(ScrollView view, RectTransform child)
    {
        Game.Current.Interface.Refresh();
        return -(((RectTransform)view.Transform).AnchoredPosition + child.AnchoredPosition);
    }
}
