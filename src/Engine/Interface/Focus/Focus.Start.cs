using System.Numerics;

namespace ZarnEngine;

// Where a walk begins when nothing is chosen.
sealed partial class Focus
{
    /// <summary>Where the mark stood last.</summary>
    Vector2 place;

    /// <summary>What was chosen has left its page alone, such as a row of a list.</summary>
    bool isGap;

    /// <summary>It had the keyboard last, and nothing was chosen since.</summary>
    InputField? fieldLeft;

    /// <summary>What was chosen when a window covered it, the uppermost last.</summary>
    readonly List<Selectable> covered = [];

    /// <summary>
    /// Where the player left off, if that is still in sight; else this is a new page, which begins at its main button or
    /// at the first widget below its title.
    /// </summary>
    Selectable? Start(Vector2 direction)
    {
        var widgets = state.Walkable().ToList();
        if (fieldLeft is { } field && widgets.Contains(field))
            return Next(field, direction) ?? field;
        if (isGap)
            return widgets.MinBy(widget => Vector2.DistanceSquared(PlaceOf(widget), place));
        for (var i = covered.Count - 1; i >= 0; i--)
            if (widgets.Contains(covered[i]))
                return covered[i];
        // What is scrolled away lies above or below the page.
        widgets.RemoveAll(widget => !state.CanReach(widget.SceneObject));
        return widgets.FindLast(static widget => widget is Button { IsMain: true }) ?? FirstBelowTitle(widgets);
    }

    /// <summary>The way back stands beside the title, perhaps with tabs, and is all that an empty page has.</summary>
    static Selectable? FirstBelowTitle(List<Selectable> widgets)
    {
        var back = widgets.FindLast(static widget => widget is Button { IsBack: true });
        if (back is null)
            return First(widgets);
        var title = PlaceOf(back).Y - HeightOf(back) * 0.5f;
        return First(widgets.Where(widget => PlaceOf(widget).Y < title))
            ?? First(widgets.Where(widget => widget != back && widget.Transform.IsChildOf(back.Transform.Parent!)))
            ?? back;
    }

    /// <summary>As one reads: the uppermost row, from the left.</summary>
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
            var way = PlaceOf(widget) - PlaceOf(first);
            var isSameRow = MathF.Abs(way.Y) < MathF.Min(HeightOf(widget), HeightOf(first)) * 0.5f;
            if (isSameRow ? way.X < 0f : way.Y > 0f)
                first = widget;
        }
        return first;
    }

    static float HeightOf(Selectable widget)
    {
        var rect = (RectTransform)widget.Transform;
        return MathF.Abs(rect.TransformPoint(new(0f, rect.LocalMax.Y, 0f)).Y - rect.TransformPoint(new(0f, rect.LocalMin.Y, 0f)).Y);
    }
}
