using System.Numerics;

namespace ZarnTrials;

/// <summary>What a player sees of the interface, and what can be pressed.</summary>
static class InSight
{
    const int NamesOfPath = 4;

    /// <summary>Returns the widgets that a press can reach.</summary>
    public static IEnumerable<Selectable> Widgets() =>
        SceneObject
            .FindAll<Selectable>()
            .Where(static widget => widget.IsInteractable && IsVisible(widget) && Game.Current.Interface.CanReach(widget.SceneObject));

    /// <summary>Returns false for invisible widgets, which a new player wouldn't find.</summary>
    static bool IsVisible(Selectable widget) => widget.GetComponentsInChildren<Graphic>().Any(static graphic => graphic.Color.A > 0f);

    public static Vector2 CenterOf(Component widget)
    {
        var rect = (RectTransform)widget.Transform;
        var center = rect.TransformPoint(new((rect.LocalMin + rect.LocalMax) * 0.5f, 0f));
        return new(center.X, center.Y);
    }

    /// <summary>Returns the end of the widget's path without digits, so that all rows of a list share a name.</summary>
    public static string NameOf(Component widget)
    {
        var names = new List<string>();
        for (Transform? one = widget.Transform; one is not null && names.Count < NamesOfPath; one = one.Parent)
            names.Insert(0, one.Name);
        return string.Concat(string.Join('/', names).Where(static c => !char.IsAsciiDigit(c)));
    }

    /// <summary>Whether the widget is the selected one of a group: pressing it again changes nothing.</summary>
    public static bool IsChosen(Selectable widget) =>
        widget is Toggle { IsOn: true, Group: not null }
        || widget.GetComponent<PhotoCard>() is { IsSelected: true }
        || widget.GetComponent<InventoryItemPrefab>() is { selectedGO.ActiveSelf: true };

    /// <summary>Returns a hash that changes whenever the interface looks different, except for movement and animated colors.</summary>
    public static int HashLook()
    {
        var hash = new HashCode();
        hash.Add(Game.Current.Scenes.Active.Name);
        foreach (var group in SceneObject.FindAll<CanvasGroup>())
            hash.Add(MathF.Round(group.Opacity));
        foreach (var graphic in SceneObject.FindAll<Graphic>())
        {
            hash.Add(graphic.Name);
            hash.Add(MathF.Round(graphic.Color.R + graphic.Color.G * 3f + graphic.Color.B * 7f));
            // Skip clocks, which change by themselves.
            if (graphic is TextLabel label)
                hash.Add(label.Text.Contains(':', StringComparison.Ordinal) ? "" : label.Text);
            if (graphic is Image image)
                hash.Add(image.Sprite?.GetHashCode() ?? 0);
        }
        foreach (var slider in SceneObject.FindAll<Slider>())
            hash.Add(slider.Value);
        return hash.ToHashCode();
    }

    /// <summary>Returns texts that don't fit into their space, even at their minimum font size.</summary>
    public static IEnumerable<TextLabel> ClippedTexts()
    {
        const float letter = 0.5f; // Tolerance, as a share of the font size: nobody notices less.
        foreach (var label in SceneObject.FindAll<TextLabel>())
        {
            if (
                label.Text.Length == 0
                || label.FontSize <= 0f
                || label.Truncates
                || !IsSeen(label)
                || label.GetComponentInParent<InputField>()
            )
                continue;
            var share = label.MinFontSize > 0f ? MathF.Min(label.MinFontSize / label.FontSize, 1f) : 1f;
            var (room, needed) = label.Wraps
                ? (label.Rect.Size.Y, label.HeightWithin(label.Rect.Size.X / share) * share)
                : (label.Rect.Size.X, label.PreferredSize.X * share);
            if (needed > room + letter * label.FontSize)
                yield return label;
        }
    }

    static bool IsSeen(Component graphic)
    {
        for (Transform? one = graphic.Transform; one is not null; one = one.Parent)
            if (one.SceneObject.GetComponent<CanvasGroup>() is { Opacity: < 0.5f })
                return false;
        return true;
    }
}
