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

    /// <summary>Always refused, inside the call.</summary>
    public void PurchaseItem(string itemID, string catalogID, Action<IAPPurchaseItemResult>? result) => PurchaseItem(itemID, catalogID, "", result);
    public void PurchaseItem(string itemID, string catalogID, string storeID, Action<IAPPurchaseItemResult>? result) => result?.Invoke(new() { Error = NimboError.IAPNotEnabledError() });
}
