namespace Nimbo;

/// <summary>Real-money purchases, which are switched off in this game.</summary>
public interface INimboInAppPurchase
{
    /// <summary>Never raised, because there is no purchase service.</summary>
    Signal<IAPInitializeResult> OnInitialize { get; }

    bool IsInitialized { get; }
    bool IsEnabled { get; }

    /// <summary>Always calls back with an error before returning.</summary>
    void PurchaseItem(string itemID, string catalogID, Action<IAPPurchaseItemResult>? result);

    void PurchaseItem(string itemID, string catalogID, string storeID, Action<IAPPurchaseItemResult>? result);
}
