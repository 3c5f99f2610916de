using System.Numerics;

namespace ZarnEngine;

/// <summary>Why a pointer can't reach a widget.</summary>
enum Obstacle
{
    None,
    Hidden,
    ScrolledAway,
    OutsideWindow,
    Covered,

    /// <summary>The widget is in sight, but disabled, perhaps only for a moment.</summary>
    NotInteractable,
}

static class Reach
{
    /// <summary>Finds the point at which a pointer can reach a widget, or the reason why it can't.</summary>
    public static Obstacle Of(InterfaceState state, SceneObject widget, out Vector2 point, out string reason)
    {
        point = default;
        reason = "";
        if (!widget.ActiveInHierarchy)
        {
            var off = widget.Transform;
            while (off.SceneObject.ActiveSelf && off.Parent is not null)
                off = off.Parent;
            reason = ReferenceEquals(off.SceneObject, widget) ? "it is switched off" : $"{off.Name} above it is switched off";
            return Obstacle.Hidden;
        }
        if (widget.Transform is not RectTransform rect || Canvas.Of(rect) is not { IsActiveAndEnabled: true } canvas)
        {
            reason = "it lies on no canvas";
            return Obstacle.Hidden;
        }

        state.Refresh();
        if (OpacityOf(rect) <= 0.01f)
        {
            reason = "it is transparent";
            return Obstacle.Hidden;
        }
        var center = rect.TransformPoint(new((rect.LocalMin + rect.LocalMax) * 0.5f, 0f));
        point = new(center.X, center.Y);
        var (x, y) = (point.X, Screen.Height - point.Y);
        for (var above = rect.Parent; above is not null; above = above.Parent)
            if (above.SceneObject.GetComponent<Mask>() is { Enabled: true } && !((RectTransform)above).PixelBounds().Contains(x, y))
            {
                reason = $"it is scrolled out of {above.Name}";
                return Obstacle.ScrolledAway;
            }
        if (!new PixelRectangle(0, 0, Screen.Width, Screen.Height).Contains(x, y))
        {
            reason = "it lies outside the window";
            return Obstacle.OutsideWindow;
        }
        var under = state.ObjectAt(point);
        if (under is null || !under.Transform.IsChildOf(rect))
        {
            reason = under is null ? "nothing there takes a pointer" : $"{PathOf(under)} covers it";
            return Obstacle.Covered;
        }
        if (widget.GetComponent<Selectable>() is { Interactable: false })
        {
            reason = "it is not interactable";
            return Obstacle.NotInteractable;
        }
        if (CanvasGroup.FirstDisabled(rect) is { } group)
        {
            reason = $"the canvas group of {group.Name} is not interactable";
            return Obstacle.NotInteractable;
        }
        return Obstacle.None;
    }

    static float OpacityOf(Transform? transform)
    {
        var opacity = 1f;
        for (; transform is not null; transform = transform.Parent)
            if (transform.SceneObject.GetComponent<CanvasGroup>() is { Enabled: true } group)
                opacity *= group.Opacity;
        return opacity;
    }

    public static string PathOf(SceneObject widget) =>
        widget.Transform.Parent is { } parent ? $"{PathOf(parent.SceneObject)}/{widget.Name}" : widget.Name;
}
