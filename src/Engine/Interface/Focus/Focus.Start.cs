using System.Numerics;

namespace ZarnEngine;

/// <remarks>Chooses the widget to start at when none has the focus.</remarks>
sealed partial class Focus
{
    /// <summary>Position of the widget that had the focus last.</summary>
    Vector2 lastPosition;

    /// <summary>Whether the focused widget disappeared while its page stayed, like a deleted row of a list.</summary>
    bool hasVanished;

    /// <summary>The text field that the player left last, if no other widget has had the focus since.</summary>
    InputField? lastField;

    /// <summary>Widgets that had the focus when a window covered them, the topmost last.</summary>
    readonly List<Selectable> covered = [];

    /// <summary>
    /// Continues where the player left off, if possible. On a new page, returns the main button or the first widget below the title.
    /// </summary>
    Selectable? Start(Vector2 direction)
    {
        var widgets = state.Focusable().ToList();
        if (lastField is { } field && widgets.Contains(field))
            return Next(field, direction) ?? field;
        if (hasVanished)
            return widgets.MinBy(widget => Vector2.DistanceSquared(PositionOf(widget), lastPosition));
        for (var i = covered.Count - 1; i >= 0; i--)
            if (widgets.Contains(covered[i]))
                return covered[i];
        // On a new page, don't start at a widget that is scrolled out of view.
        widgets.RemoveAll(widget => !state.CanReach(widget.SceneObject));
        return widgets.FindLast(static widget => widget is Button { IsMain: true }) ?? FirstBelowTitle(widgets);
    }

    /// <summary>
    /// Returns the first widget below the title. On an empty page, this is a tab next to the back button, or the back button itself.
    /// </summary>
    static Selectable? FirstBelowTitle(List<Selectable> widgets)
    {
        var back = widgets.FindLast(static widget => widget is Button { IsBack: true });
        if (back is null)
            return First(widgets);
        var title = PositionOf(back).Y - HeightOf(back) * 0.5f;
        return First(widgets.Where(widget => PositionOf(widget).Y < title))
            ?? First(widgets.Where(widget => widget != back && widget.Transform.IsChildOf(back.Transform.Parent!)))
            ?? back;
    }

    /// <summary>Returns the first widget in reading order: the leftmost one of the top row.</summary>
    static Selectable? First(IEnumerable<Selectable> widgets)
    {
        Selectable? first = null;
        foreach (var widget in widgets)
        {
            if (first is null)
            {
                first = widget;
                continue;
            }
            var offset = PositionOf(widget) - PositionOf(first);
            var isSameRow = MathF.Abs(offset.Y) < MathF.Min(HeightOf(widget), HeightOf(first)) * 0.5f;
            if (isSameRow ? offset.X < 0f : offset.Y > 0f)
                first = widget;
        }
        return first;
    }

    static float HeightOf(Selectable widget) => SizeOf(widget, Vector2.UnitY);

    /// <summary>Returns the extent of a widget along an axis, in pixels.</summary>
    static float SizeOf(Selectable widget, Vector2 axis)
    {
        var rect = (RectTransform)widget.Transform;
        var diagonal = rect.TransformPoint(new(rect.LocalMax, 0f)) - rect.TransformPoint(new(rect.LocalMin, 0f));
        return MathF.Abs(Vector2.Dot(new(diagonal.X, diagonal.Y), axis));
    }
}
