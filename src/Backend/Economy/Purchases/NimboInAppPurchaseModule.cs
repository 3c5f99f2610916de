namespace Nimbo;

/// <summary>Real-money purchases: switched off in this game.</summary>
public sealed class NimboInAppPurchaseModule : NimboModule
{
    IAPConfig config = null!;

    public bool IsInitialized => false;
    public bool IsEnabled => config.EnableIAP;

    protected override void Init() => config = NimboScriptable.Get<IAPConfig>();

    /// <summary>Sign-in names what could be sold; a working purchase service would register it here.</summary>
    public void SetupStore(IReadOnlyList<string> itemsIDs, IReadOnlyList<string> currenciesPacksIDs, IReadOnlyList<string> calendarsIDs, IReadOnlyList<string> ticketsIDs) { }
}
