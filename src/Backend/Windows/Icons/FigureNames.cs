namespace Nimbo.UI;

public static class FigureNames
{
    /// <summary>
    /// Returns the item's name. For clothes and hair, it includes whom they fit, such as "Mask 3 (woman)", because both versions have the
    /// same name and picture.
    /// </summary>
    public static Phrase NameWithFigure(this NimboBaseItem item)
    {
        var worn = item.GetRecipeData()?.ItemIdToGraft ?? item.ItemID;
        string? term;
        if (!SimpleIcon.IsClothing(worn) && !worn.StartsWith("hair", StringComparison.Ordinal))
            term = null;
        else if (worn.EndsWith("_f", StringComparison.Ordinal))
            term = "{0} (woman)";
        else if (worn.EndsWith("_m", StringComparison.Ordinal))
            term = "{0} (man)";
        else
            term = null;
        return term is null ? (Phrase)item.DisplayName : new(term, (Phrase)item.DisplayName);
    }

    /// <summary>Wraps a tile's name into two lines. In a single line, "Recipe: Headband 3 (woman)" would overlap the next tile.</summary>
    /// <param name="fontSize">Small enough for the longest word: the label breaks long words instead of shrinking them.</param>
    internal static TextLabel InTwoLines(this TextLabel name, float fontSize, float height)
    {
        name.Wraps = true;
        name.FontSize = fontSize;
        return name.Sized(name.RectOf().Size.X, height);
    }
}
