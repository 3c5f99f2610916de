namespace Nimbo;

public sealed class NimboCurrencyModule : NimboModule
{
    protected override void Init()
    {
        Get<NimboProfileModule>();
        Get<NimboInAppPurchaseModule>();
        Get<NimboAuthModule>();
    }

    /// <summary>Other modules post the codes whose balances the backend has changed.</summary>
    public void ChangeRequest(params string[] codes) { }
}
