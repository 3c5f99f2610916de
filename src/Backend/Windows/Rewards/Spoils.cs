namespace Nimbo.UI;

public static class Spoils
{
    /// <summary>Everything that was given, as one reward. A gift's box isn't shown: its contents are.</summary>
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
