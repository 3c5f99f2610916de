using System.Numerics;

namespace ZarnEngine;

public sealed partial class InterfaceState
{
    /// <summary>
    /// Where a finger would press this widget, in pixels from the lower left: for scripts and tests. Null when it would
    /// fail; <paramref name="reason"/> then says why: there is none of that name or path, it is hidden, covered, outside
    /// of the picture or not interactable.
    /// </summary>
    public Vector2? FindClickPoint(string nameOrPath, out string reason)
    {
        reason = $"there is no widget \"{nameOrPath}\"";
        return null;
    }
}
