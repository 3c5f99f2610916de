using System.Globalization;
using Nimbo;

namespace ZarnContent;

/// <summary>
/// Creates the boxes in which levels, calendars, and season passes give rewards. A box contains an item with its count, such as
/// "dress_2_m_x3".
/// </summary>
sealed class Gifts(IReadOnlyDictionary<string, CatalogItem> catalog)
{
    readonly Dictionary<(string Item, int Count), CatalogItem> boxes = [];

    public IEnumerable<CatalogItem> Boxes => boxes.Values;

    /// <param name="item">
    /// The item's ID. For clothes, without the figure's suffix: "dress_2". Players get the version that fits them.
    /// </param>
    public RewardObject RewardOf(string item, int count = 1) => new() { Lootboxes = [BoxOf(item, count)] };

    string BoxOf(string item, int count)
    {
        if (boxes.TryGetValue((item, count), out var known))
            return known.ItemId;
        string[] itemIDs = catalog.ContainsKey(item) ? [item] : [item + "_m", item + "_f"];
        var name = catalog[itemIDs[0]].DisplayName;
        var box = new CatalogItem
        {
            ItemId = string.Create(CultureInfo.InvariantCulture, $"gift_{boxes.Count + 1}"),
            DisplayName = count > 1 ? $"{count} {name}" : name,
            Tags = ["gift"],
            Container = new() { ResultTableContents = [.. itemIDs.Select(id => $"{id}_x{count}")] },
        };
        boxes[(item, count)] = box;
        return box.ItemId;
    }
}
