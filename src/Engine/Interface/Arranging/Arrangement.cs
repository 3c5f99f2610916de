using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Updates only those layout groups in which something has changed. If groups are nested, the update starts at the outermost one, because
/// its size may depend on the others. All widths are set before the heights, because the height of wrapped text depends on its width.
/// </summary>
sealed class Arrangement
{
    readonly List<RectTransform> waiting = [];
    readonly List<RectTransform> running = [];
    bool isArranging;

    public bool IsDue => waiting.Count > 0;

    public static void MarkChanged(RectTransform? rect)
    {
        if (rect is not null && rect.SceneObject is not null && Game.IsRunning)
            Game.Current.Interface.Arrangement.Mark(rect);
    }

    void Mark(RectTransform rect)
    {
        if (isArranging)
            return;
        var outermost = TakesPart(rect) ? rect : null;
        for (
            var above = rect.Parent as RectTransform;
            above is not null && above.SceneObject.GetComponent<LayoutGroup>() is not null;
            above = above.Parent as RectTransform
        )
            outermost = above;
        if (outermost is not null && !waiting.Contains(outermost))
            waiting.Add(outermost);
    }

    public void Run()
    {
        running.AddRange(waiting);
        waiting.Clear();
        isArranging = true;
        foreach (var rect in running)
        {
            if (rect.IsDestroyed || !rect.SceneObject.ActiveInHierarchy)
                continue;
            Arrange(rect, 0);
            Arrange(rect, 1);
        }
        isArranging = false;
        running.Clear();
    }

    static void Arrange(RectTransform rect, int axis)
    {
        if (rect.SceneObject.GetComponent<ContentFitter>() is { Enabled: true } fitter && fitter.Fits(axis))
        {
            var length = LengthRequest.Of(rect, axis).Preferred;
            rect.SetSize(axis == 0 ? length : rect.Size.X, axis == 1 ? length : rect.Size.Y);
        }
        if (rect.SceneObject.GetComponent<LayoutGroup>() is { Enabled: true } group)
        {
            group.Arrange(axis);
            if (axis == 1)
                group.ArrangedSize = rect.Size;
        }
        for (var i = 0; i < rect.ChildCount; i++)
            if (rect.GetChild(i) is RectTransform { IsDestroyed: false, SceneObject.ActiveSelf: true } child && TakesPart(child))
                Arrange(child, axis);
    }

    static bool TakesPart(RectTransform rect) =>
        rect.SceneObject.GetComponent<LayoutGroup>() is not null || rect.SceneObject.GetComponent<ContentFitter>() is not null;

    /// <summary>Schedules a layout group if its size has changed since its children were last arranged.</summary>
    public void MarkResized(LayoutGroup group)
    {
        if (group.ArrangedSize == ((RectTransform)group.Transform).Size)
            return;
        Mark((RectTransform)group.Transform);
    }
}
