namespace Nimbo.UI;

/// <summary>Helpers for reward boxes with a single kind of item: "dress_2_x3" contains three of "dress_2".</summary>
public static class SingleItemBoxes
{
    const string CountMark = "_x";

    /// <summary>Returns the item in the box and its count, or null if the box contains anything else.</summary>
    public static (string ID, string Count)? SingleItem(this NimboLootbox box)
    {
        if (box.RandomItemsIDs is not [var content, ..] || content.LastIndexOf(CountMark, StringComparison.Ordinal) is not (> 0 and var at))
            return null;
        return int.TryParse(content.AsSpan(at + CountMark.Length), out var count) ? (content[..at], count.ToString()) : null;
    }

    /// <summary>Returns what the player gets, like "3 × Piston 1", or an empty phrase if the catalog lacks the item.</summary>
    public static Phrase NameOf(string id, INimboItems items)
    {
        var (itemID, count) = (items.GetFromCache(id) as NimboLootbox)?.SingleItem() ?? (id, "1");
        if (items.GetFromCache(itemID)?.NameWithFigure() is not { } name)
            return Phrase.Empty;
        return count == "1" ? name : new Phrase("{0} × {1}", count, name);
    }
}
