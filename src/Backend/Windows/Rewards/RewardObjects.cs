namespace Nimbo.UI;

public static class RewardObjects
{
    /// <summary>
    /// Combines everything that was granted into one reward. Boxes with a single kind of item are left out, because the items themselves
    /// are included.
    /// </summary>
    public static RewardObject Combine(IEnumerable<GrantRewardResult?> granted)
    {
        var items = NimboModule.Get<NimboItemsModule>();
        var all = new RewardObject { BundledItems = [], BundledVirtualCurrencies = [] };
        foreach (var result in granted)
        {
            foreach (var instance in result?.GrantedInstances ?? [])
                if ((items.GetFromCache(instance.ItemId) as NimboLootbox)?.SingleItem() is null)
                    all.BundledItems.Add(instance.ItemId);
            foreach (var (code, amount) in result?.GrantedCurrencies ?? [])
                all.BundledVirtualCurrencies[code] = all.BundledVirtualCurrencies.GetValueOrDefault(code) + amount;
        }
        return all;
    }
}
