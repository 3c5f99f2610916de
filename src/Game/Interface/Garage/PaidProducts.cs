using Nimbo;

namespace ZarnStudios;

/// <summary>Credits what was bought for real money, whatever page is open by then.</summary>
public sealed class PaidProducts : Component
{
    static IInAppPurchases Service => Game.Current.Outside.Purchases;

    protected override void OnEnabled() => Service.Paid += Credit;
    protected override void OnDisabled() => Service.Paid -= Credit;

    /// <summary>Only what is credited is confirmed: the service tells the rest again.</summary>
    static async void Credit(PaidProduct purchase)
    {
        if (!Service.IsGenuine(purchase))
        {
            Log.Error($"The receipt for {purchase.Product} isn't genuine.");
            return;
        }
        NimboGrandPackResult answer;
        // He has paid. No owner waits: the answer counts also when a reset comes between.
        while (!(answer = await BackendAnswer.Of<NimboGrandPackResult>(done =>
            NimboModule.Get<NimboCurrencyModule>().GrantCurrencyPack(purchase.Product, done))).IsSuccess)
            await Insistence.ToldToRetry();
        Service.Confirm(purchase);
        if (GamePlayUIManager.Instance.Alive()?.genericRewardPanel.Alive() is not { } rewards) return;
        var (code, amount) = answer.GrantedCurrencies.First();
        rewards.Show();
        rewards.InitStorePrefab(code, (int)amount);
    }
}
