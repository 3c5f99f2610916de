namespace Nimbo.UI;

/// <summary>Previews the possible contents of a lootbox for the store.</summary>
static class BoxContents
{
    /// <summary>Returns the highest amounts of money, and the rarest item of each category. Null if the contents aren't random.</summary>
    public static RewardObject? BestOf(string id, INimboItems items)
    {
        if (items.GetFromCache(id) is not NimboLootbox box || box.LootboxTable.GetDropEntityForItem(id).Slots is not { } slots)
            return null;
        var best = new RewardObject { BundledVirtualCurrencies = [] };
        foreach (var money in slots.SelectMany(static slot => slot.CurrenciesToDrop ?? []))
            best.BundledVirtualCurrencies[money.CurrencyCode] =
                best.BundledVirtualCurrencies.GetValueOrDefault(money.CurrencyCode)
                + (uint)Math.Max(money.Max, money.DropTable?.Max(static row => row.Amount) ?? 0);
        best.BundledItems =
        [
            .. slots
                .SelectMany(static slot => slot.ItemsToDrop ?? [])
                .OrderByDescending(static thing => thing.Weight)
                .GroupBy(thing => items.GetFromCache(thing.ItemID)?.Category)
                .Select(static kind => kind.Last().ItemID),
        ];
        return best;
    }
}
