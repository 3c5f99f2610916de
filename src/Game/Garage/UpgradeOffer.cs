using Nimbo;

namespace ZarnStudios;

/// <summary>The step to a part's next level: what it takes.</summary>
/// <param name="Price">With the resources; <paramref name="InstantPrice"/> is without them.</param>
public sealed record UpgradeOffer(string CarItemID, UpgradePart Part, int Level, List<UpgradeOffer.Need> Needs, NimboPrice Price,
    NimboPrice InstantPrice)
{
    /// <param name="Owned">Instance ids of all that the player has of it.</param>
    public sealed record Need(string ItemID, int Count, string[] Owned)
    {
        public bool IsMet => Owned.Length >= Count;
    }

    public bool HasResources => Needs.TrueForAll(static need => need.IsMet);

    /// <summary>Null at the highest level.</summary>
    public static UpgradeOffer? Find(string carItemID, UpgradePart part, int level, List<NimboInventoryItem> owned)
    {
        if (NimboModule.Get<NimboItemsModule>().GetFromCache(part.ItemOf(level, carItemID)) is not { Prices: { Count: > 0 } prices } item)
            return null;
        var tags = prices.Select(static price => new NimboPrice { CurrencyID = price.Key, CurrencyValue = (int)price.Value }).ToArray();
        return new(carItemID, part, level, [.. ReadNeeds(item.Description, owned)], tags[0], tags[^1]);
    }

    /// <summary>"x3_2_1_eng21,x2_2_2_eng22": three of the one and two of the other.</summary>
    static IEnumerable<Need> ReadNeeds(string text, List<NimboInventoryItem> owned)
    {
        foreach (var row in text.Split(',', StringSplitOptions.RemoveEmptyEntries))
            if (row.Split('_') is [var count, _, _, var id] && int.TryParse(count.TrimStart('x'), out var number))
                yield return new(id, number, [.. owned.Where(item => item.ItemID == id).Select(static item => item.InstanceID)]);
            else Log.Warning($"\"{row}\" is no resource of an upgrade.");
    }
}
