using System.Numerics;

namespace ZarnEngine;

public sealed partial class InterfaceState
{
    /// <summary>
    /// Returns the point at which a finger would press this widget, in pixels from the lower left. For scripts and tests.
    /// </summary>
    /// <param name="nameOrPath">
    /// The widget's name or the end of its path, like "Garage/Buy". If several match, the first one that can be clicked is used.
    /// </param>
    /// <param name="reason">
    /// Explains a null result: there is no such widget, or it is hidden, covered, outside the window or not interactable.
    /// </param>
    public Vector2? FindClickPoint(string nameOrPath, out string reason)
    {
        reason = "";
        foreach (var rect in FindAll(nameOrPath))
        {
            if (Reach.Of(this, rect.SceneObject, out var point, out var obstacle) == Obstacle.None)
                return point;
            if (reason == "")
                reason = $"{Reach.PathOf(rect.SceneObject)}: {obstacle}";
        }
        if (reason == "")
            reason = $"there is no widget \"{nameOrPath}\"";
        return null;
    }

    /// <summary>Clicks a widget immediately, as a finger would. Returns false if that isn't possible.</summary>
    public bool TryClick(string nameOrPath, out string reason)
    {
        if (FindClickPoint(nameOrPath, out reason) is not { } point)
            return false;
        var finger = new Pointer();
        handling.Move(finger, point);
        handling.Press(finger);
        handling.Release(finger);
        handling.Hover(finger, null);
        return true;
    }

    /// <summary>Finds all widgets with this name or end of their path, including hidden ones.</summary>
    internal static IEnumerable<RectTransform> FindAll(string nameOrPath) =>
        SceneObject
            .FindAll<Canvas>(includeInactive: true)
            .SelectMany(static canvas => canvas.SceneObject.GetComponentsInChildren<RectTransform>(includeInactive: true))
            .Where(rect => HasPath(rect, nameOrPath));

    /// <summary>Returns what a press at this position would act on, in pixels from the lower left.</summary>
    internal SceneObject? PressableAt(Vector2 position) => PointerHandling.FindPressable(ObjectAt(position));

    /// <summary>Finds a widget by its name or the end of its path, among those that the arrow keys can reach.</summary>
    internal Selectable? FindFocusable(string nameOrPath) => Focusable().FirstOrDefault(widget => HasPath(widget.Transform, nameOrPath));

    static bool HasPath(Transform? transform, ReadOnlySpan<char> path)
    {
        for (; transform is not null; transform = transform.Parent)
        {
            var slash = path.LastIndexOf('/');
            if (!path[(slash + 1)..].SequenceEqual(transform.Name))
                return false;
            if (slash < 0)
                return true;
            path = path[..slash];
        }
        return false;
    }
}
