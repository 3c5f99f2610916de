namespace Nimbo;

/// <summary>
/// Real-money purchases through the backend's own modules. They're switched off: the game sells through <see cref="RealMoneySale"/>
/// instead.
/// </summary>
public interface INimboInAppPurchase
{
    /// <summary>Never raised.</summary>
    Signal<IAPInitializeResult> OnInitialize { get; }

    bool IsInitialized { get; }
    bool IsEnabled { get; }

    /// <summary>Always calls back with an error before returning.</summary>
    void PurchaseItem(string itemID, string catalogID, Action<IAPPurchaseItemResult>? result);

    void PurchaseItem(string itemID, string catalogID, string storeID, Action<IAPPurchaseItemResult>? result);
}
