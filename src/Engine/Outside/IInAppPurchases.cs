namespace ZarnEngine;

/// <summary>A service that sells products for real money. It raises its events on the main thread.</summary>
public interface IInAppPurchases
{
    /// <summary>The displayed price of each product; null until the service is ready.</summary>
    IReadOnlyDictionary<string, string>? Prices { get; }

    event Action? Initialized;

    /// <summary>Raised if the service can't start, with the name of the reason.</summary>
    event Action<string>? InitializationFailed;

    /// <summary>Raised when a product is paid for, and again after the next start if the purchase wasn't confirmed.</summary>
    event Action<PaidProduct>? Paid;

    event Action<string>? Failed;

    /// <param name="consumables">Products that can be bought repeatedly.</param>
    void Initialize(IReadOnlyList<string> consumables);

    void Buy(string product);
    bool IsGenuine(PaidProduct purchase);

    /// <summary>Call this once the buyer has received the product.</summary>
    void Confirm(PaidProduct purchase);
}

public sealed record PaidProduct(string Product, string Transaction, string Receipt);
