namespace Nimbo.UI;

/// <summary>A single item or several identical ones, shown as one entry of a list.</summary>
public sealed record ItemStack(NimboInventoryItem Item, int Count)
{
    /// <summary>Stacks identical items. Equipment, upgradable items, and recipes stay separate.</summary>
    public static List<ItemStack> Of(IEnumerable<NimboInventoryItem> items) =>
        [
            .. items
                .GroupBy(static item => item.IsEquippable || item.IsUpgradable || item.IsRecipe ? item.InstanceID : item.ItemID)
                .Select(static group => new ItemStack(group.First(), group.Sum(static item => item.Count ?? 1))),
        ];

    /// <summary>Stacks the items that the player can give away.</summary>
    public static List<ItemStack> ToGive(NimboGetInventoryResult inventory) =>
        [
            .. inventory
                .TradableItems.Where(static item => !item.Equipped)
                .GroupBy(static item => item.ItemID)
                .Select(static group => new ItemStack(group.First(), group.Count())),
        ];
}
