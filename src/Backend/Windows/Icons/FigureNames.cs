namespace Nimbo.UI;

public static class FigureNames
{
    /// <summary>"Mask 3 (woman)": clothes and hair fit one figure, and those of the other look and sound the same.</summary>
    public static Phrase NameWithFigure(this NimboBaseItem item)
    {
        var worn = item.GetRecipeData()?.ItemIdToGraft ?? item.ItemID;
        var term =
            !SimpleIcon.IsClothing(worn) && !worn.StartsWith("hair", StringComparison.Ordinal) ? null
            : worn.EndsWith("_f", StringComparison.Ordinal) ? "{0} (woman)"
            : worn.EndsWith("_m", StringComparison.Ordinal) ? "{0} (man)"
            : null;
        return term is null ? (Phrase)item.DisplayName : new(term, (Phrase)item.DisplayName);
    }

    /// <summary>On a tile: in one line "Recipe: Headband 3 (woman)" would lie over the next one.</summary>
    /// <param name="fontSize">So small that the longest word fits: it would be broken, not written smaller.</param>
    internal static TextLabel InTwoLines(this TextLabel name, float fontSize, float height)
    {
        (name.Wraps, name.FontSize) = (true, fontSize);
        return name.Sized(name.RectOf().Size.X, height);
    }
}
