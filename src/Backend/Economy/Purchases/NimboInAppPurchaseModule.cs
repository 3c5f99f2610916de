namespace Nimbo;

/// <inheritdoc cref="INimboInAppPurchase"/>
public sealed class NimboInAppPurchaseModule : NimboModule, INimboInAppPurchase
{
    IAPConfig config = null!;

    public Signal<IAPInitializeResult> OnInitialize { get; } = new();
    public bool IsInitialized => false;
    public bool IsEnabled => config.EnableIAP;

    /// <summary>Purchases that are waiting for their receipt, by ID.</summary>
    public Dictionary<string, NimboInAppPurchaseQueue> ResultList { get; } = [];

    protected override void Init() => config = NimboScriptable.Get<IAPConfig>();

    /// <summary>
    /// Called at sign-in with everything that could be sold. Does nothing, because <see cref="RealMoneySale"/> registers the products.
    /// </summary>
    public void SetupStore(
        IReadOnlyList<string> itemsIDs,
        IReadOnlyList<string> currenciesPacksIDs,
        IReadOnlyList<string> calendarsIDs,
        IReadOnlyList<string> ticketsIDs
    ) { }

    public void PurchaseItem(string itemID, string catalogID, Action<IAPPurchaseItemResult>? result) =>
        PurchaseItem(itemID, catalogID, "", result);

    public void PurchaseItem(string itemID, string catalogID, string storeID, Action<IAPPurchaseItemResult>? result) =>
        result?.Invoke(new() { Error = NimboError.IAPNotEnabledError() });

    /// <summary>Does nothing if the ID is already registered.</summary>
    public void RegisterPurchaseAction(string id, NimboInAppPurchaseQueue queue) => ResultList.TryAdd(id, queue);

    public void UnRegisterPurchaseAction(string id) => ResultList.Remove(id);
}
