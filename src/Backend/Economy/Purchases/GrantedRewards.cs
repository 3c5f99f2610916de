namespace Nimbo;

/// <summary>Tells the currency and inventory modules what the backend has already granted.</summary>
static class GrantedRewards
{
    /// <summary>Updates the currencies, calls <paramref name="beforeItems"/>, then adds the items.</summary>
    public static void Apply(GrantRewardResult? reward, Action<GrantRewardResult>? beforeItems = null)
    {
        if (reward is null)
            return;
        if (reward.GrantedCurrencies is { } money)
            NimboModule.Get<NimboCurrencyModule>().ChangeRequest([.. money.Keys]);
        beforeItems?.Invoke(reward);
        if (reward.GrantedInstances is { Count: > 0 } items)
            NimboModule.Get<NimboInventoryModule>().AddRequest([.. items.Select(PlayfabUtils.ToNimboInventoryItem)]);
    }
}
