namespace Nimbo.UI;

/// <summary>Rewards come as boxes of one thing: "dress_2_x3" is three of "dress_2".</summary>
public static class SingleThings
{
    const string CountMark = "_x";

    /// <summary>Null for a box that holds anything else.</summary>
    public static (string ID, string Count)? SingleThing(this NimboLootbox box)
    {
        if (box.RandomItemsIDs is not [var content, ..] || content.LastIndexOf(CountMark, StringComparison.Ordinal) is not (> 0 and var at))
            return null;
        return int.TryParse(content.AsSpan(at + CountMark.Length), out var count) ? (content[..at], count.ToString()) : null;
    }

    /// <summary>"3 × Piston 1": what the player gets, in his language; empty for a thing that the catalogue lacks.</summary>
    public static Phrase NameOf(string id, INimboItems items)
    {
        var (thing, count) = (items.GetFromCache(id) as NimboLootbox)?.SingleThing() ?? (id, "1");
        if (items.GetFromCache(thing)?.NameWithFigure() is not { } name)
            return Phrase.Empty;
        return count == "1" ? name : new Phrase("{0} × {1}", count, name);
    }
}
