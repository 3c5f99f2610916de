using System.Numerics;

namespace ZarnEngine;

public sealed partial class InterfaceState
{
    /// <summary>
    /// Where a finger would press this widget, in pixels from the lower left: for scripts and tests. Its name will do,
    /// or the end of its path ("Garage/Buy"); of several the one that can be clicked is taken. Null when it would
    /// fail; <paramref name="reason"/> then says why: there is none of that name or path, it is hidden, covered, outside
    /// of the picture or not interactable.
    /// </summary>
    public Vector2? FindClickPoint(string nameOrPath, out string reason)
    {
        reason = "";
        foreach (var canvas in SceneObject.FindAll<Canvas>(includeInactive: true))
        foreach (var rect in canvas.SceneObject.GetComponentsInChildren<RectTransform>(includeInactive: true))
        {
            if (!HasPath(rect, nameOrPath))
                continue;
            if (Reach.Of(this, rect.SceneObject, out var place, out var obstacle) == Obstacle.None)
                return place;
            if (reason == "")
                reason = $"{Reach.PathOf(rect.SceneObject)}: {obstacle}";
        }
        if (reason == "")
            reason = $"there is no widget \"{nameOrPath}\"";
        return null;
    }

    /// <summary>Clicks a widget as a finger would, at once. False when that isn't possible.</summary>
    public bool TryClick(string nameOrPath, out string reason)
    {
        if (FindClickPoint(nameOrPath, out reason) is not { } place)
            return false;
        var finger = new Pointer();
        handling.Move(finger, place);
        handling.Press(finger);
        handling.Release(finger);
        handling.Hover(finger, null);
        return true;
    }

    /// <summary>By its name or the end of its path, among those that arrows lead to.</summary>
    internal Selectable? FindWalkable(string nameOrPath) => Walkable().FirstOrDefault(widget => HasPath(widget.Transform, nameOrPath));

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
