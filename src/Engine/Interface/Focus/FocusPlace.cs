using System.Numerics;

namespace ZarnEngine;

/// <summary>The place at which a widget lost the focus.</summary>
sealed class FocusPlace(Selectable widget)
{
    /// <summary>Center of the widget, in pixels.</summary>
    readonly Vector2 position = Focus.PositionOf(widget);

    /// <summary>The scroll view around the widget, or its parent.</summary>
    public SceneObject Area { get; } = AreaOf(widget);

    /// <summary>Null once the widget has disappeared from its area, like the price of an item that was bought.</summary>
    public Selectable? Widget { get; private set; } = widget;

    /// <summary>Whether the area has been hidden since. When it's shown again, it counts as a new page.</summary>
    public bool HasClosed { get; private set; }

    /// <summary>
    /// Returns the widget at which the focus continues: the one that lost it, even if it's disabled now, or if that has disappeared, the
    /// nearest one in its area. Returns null if there is none, or if the area has closed.
    /// </summary>
    public Selectable? FindTarget(List<Selectable> focusable)
    {
        if (HasClosed)
            return null;
        if (Widget is not null)
            return focusable.Contains(Widget) || IsInSightButDisabled(Widget) ? Widget : null;
        return focusable
            .Where(widget => ReferenceEquals(AreaOf(widget), Area))
            .MinBy(widget => Vector2.DistanceSquared(Focus.PositionOf(widget), position));
    }

    /// <summary>Updates the place after a widget was disabled, alone or with its page.</summary>
    public void OnDisabled(Selectable widget)
    {
        if (!Area.ActiveInHierarchy)
            HasClosed = true;
        else if (ReferenceEquals(widget, Widget))
            Widget = null;
    }

    static bool IsInSightButDisabled(Selectable widget) =>
        Reach.Of(Game.Current.Interface, widget.SceneObject, out _, out _) == Obstacle.NotInteractable;

    static SceneObject AreaOf(Selectable widget) =>
        (ScrollView.Around(widget)?.Transform ?? widget.Transform.Parent ?? widget.Transform).SceneObject;
}
