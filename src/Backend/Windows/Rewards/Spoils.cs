namespace Nimbo.UI;

public static class Spoils
{
    /// <summary>
    /// Combines everything that was granted into one reward. Gift boxes are left out, because their contents are included.
    /// </summary>
    public static RewardObject Of(IEnumerable<GrantRewardResult?> granted)
    {
        var items = NimboModule.Get<NimboItemsModule>();
        var all = new RewardObject { BundledItems = [], BundledVirtualCurrencies = [] };
        foreach (var one in granted)
        {
            foreach (var thing in one?.GrantedInstances ?? [])
                if ((items.GetFromCache(thing.ItemId) as NimboLootbox)?.SingleThing() is null)
                    all.BundledItems.Add(thing.ItemId);
            foreach (var (code, amount) in one?.GrantedCurrencies ?? [])
                all.BundledVirtualCurrencies[code] = all.BundledVirtualCurrencies.GetValueOrDefault(code) + amount;
        }
        return all;
    }
}
