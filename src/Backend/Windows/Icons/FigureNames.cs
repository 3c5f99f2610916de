namespace Nimbo.UI;

public static class FigureNames
{
    /// <summary>"Mask 3 (woman)": clothes and hair fit one figure, and those of the other look and sound the same.</summary>
    public static Phrase NameWithFigure(this NimboBaseItem item)
    {
        var worn = item.GetRecipeData()?.ItemIdToGraft ?? item.ItemID;
        var term = !SimpleIcon.IsClothing(worn) && !worn.StartsWith("hair", StringComparison.Ordinal) ? null
            : worn.EndsWith("_f", StringComparison.Ordinal) ? "{0} (woman)"
            : worn.EndsWith("_m", StringComparison.Ordinal) ? "{0} (man)" : null;
        return term is null ? (Phrase)item.DisplayName : new(term, (Phrase)item.DisplayName);
    }
}
