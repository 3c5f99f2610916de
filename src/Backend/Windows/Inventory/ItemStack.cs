namespace Nimbo.UI;

/// <summary>A thing in the list, or so many equal ones.</summary>
public sealed record ItemStack(NimboInventoryItem Item, int Count)
{
    /// <summary>Each piece to wear or fit by itself; what is only collected lies together.</summary>
    public static List<ItemStack> Of(IEnumerable<NimboInventoryItem> items) =>
        [
            .. items
                .GroupBy(static item => item.IsEquippable || item.IsUpgradable || item.IsRecipe ? item.InstanceID : item.ItemID)
                .Select(static group => new ItemStack(group.First(), group.Sum(static item => item.Count ?? 1))),
        ];

    /// <summary>What can be given away: each kind once, with the number of pieces.</summary>
    public static List<ItemStack> ToGive(NimboGetInventoryResult inventory) =>
        [
            .. inventory
                .TradableItems.Where(static item => !item.Equipped)
                .GroupBy(static item => item.ItemID)
                .Select(static group => new ItemStack(group.First(), group.Count())),
        ];
}
