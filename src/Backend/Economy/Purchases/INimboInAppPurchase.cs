namespace Nimbo;

/// <summary>Real-money purchases: switched off in this game.</summary>
public interface INimboInAppPurchase
{
    /// <summary>Never raised: there is no purchase service to wait for.</summary>
    Signal<IAPInitializeResult> OnInitialize { get; }
    bool IsInitialized { get; }
    bool IsEnabled { get; }

    /// <summary>Always refused, inside the call.</summary>
    void PurchaseItem(string itemID, string catalogID, Action<IAPPurchaseItemResult>? result);
    void PurchaseItem(string itemID, string catalogID, string storeID, Action<IAPPurchaseItemResult>? result);
}
