namespace Nimbo;

/// <summary>Passes on what an answer has given to the modules that keep it; nothing of it is sent.</summary>
static class Granted
{
    /// <summary>Money first, then <paramref name="beforeThings"/>, then things.</summary>
    public static void Spread(GrantRewardResult? reward, Action<GrantRewardResult>? beforeThings = null)
    {
        if (reward is null)
            return;
        if (reward.GrantedCurrencies is { } money)
            NimboModule.Get<NimboCurrencyModule>().ChangeRequest([.. money.Keys]);
        beforeThings?.Invoke(reward);
        if (reward.GrantedInstances is { Count: > 0 } things)
            NimboModule.Get<NimboInventoryModule>().AddRequest([.. things.Select(PlayfabUtils.ToNimboInventoryItem)]);
    }

    /// <summary>After a purchase that failed: a step behind the payment may have been the one, and only the backend knows what the player
    /// has now.</summary>
    public static void Refetch()
    {
        var money = NimboModule.Get<NimboCurrencyModule>();
        money.ChangeRequest([.. money.CacheCurrencies.Keys]);
        NimboModule.Get<NimboInventoryModule>().GetInventory(null);
    }
}
