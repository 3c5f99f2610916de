using Nimbo;

namespace ZarnStudios;

/// <summary>What it takes to upgrade a part to its next level.</summary>
/// <param name="Price">Price if the player also has the resources; <paramref name="InstantPrice"/> needs none.</param>
public sealed record UpgradeOffer(
    string CarItemID,
    UpgradePart Part,
    int Level,
    List<UpgradeOffer.Need> Needs,
    NimboPrice Price,
    NimboPrice InstantPrice
)
{
    public sealed record Need(string ItemID, int Count, int Owned)
    {
        public bool IsMet => Owned >= Count;
    }

    public bool HasResources => Needs.TrueForAll(static need => need.IsMet);

    /// <summary>Returns null at the highest level.</summary>
    public static UpgradeOffer? Find(string carItemID, UpgradePart part, int level, List<NimboInventoryItem> owned)
    {
        if (NimboModule.Get<NimboItemsModule>().GetFromCache(part.ItemOf(level, carItemID)) is not { Prices: { Count: > 0 } prices } item)
            return null;
        var tags = prices.Select(static price => new NimboPrice { CurrencyID = price.Key, CurrencyValue = (int)price.Value }).ToArray();
        return new(carItemID, part, level, NeedsOf(item, owned), tags[0], tags[^1]);
    }

    static List<Need> NeedsOf(NimboBaseItem item, List<NimboInventoryItem> owned) =>
        [
            .. PartResources
                .Read(item.Description)
                .Select(need => new Need(need.Key, (int)need.Value, owned.Count(one => one.ItemID == need.Key))),
        ];
}
