namespace Nimbo.UI;

public static class FigureNames
{
    /// <summary>"Mask 3 (woman)": clothes are cut for one figure, and those of the other look and sound the same.</summary>
    public static Phrase NameWithFigure(this NimboBaseItem item)
    {
        var worn = item.GetRecipeData()?.ItemIdToGraft ?? item.ItemID;
        var term = !SimpleIcon.IsClothing(worn) ? null
            : worn.EndsWith("_f", StringComparison.Ordinal) ? "{0} (woman)"
            : worn.EndsWith("_m", StringComparison.Ordinal) ? "{0} (man)" : null;
        return term is null ? (Phrase)item.DisplayName : new(term, (Phrase)item.DisplayName);
    }
}
