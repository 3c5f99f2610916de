namespace ZarnEngine;

/// <summary>A service that sells for real money. It tells everything on the main thread.</summary>
public interface IInAppPurchases
{
    /// <summary>What it sells, with prices as the buyer reads them; null until it is ready.</summary>
    IReadOnlyDictionary<string, string>? Prices { get; }

    event Action? Initialised;

    /// <summary>With the reason's name.</summary>
    event Action<string>? InitialiseFailed;

    /// <summary>Told again after the next start when nobody has confirmed it.</summary>
    event Action<PaidProduct>? Paid;
    event Action<string>? Failed;

    /// <param name="consumables">Products that can be bought again and again.</param>
    void Initialise(IReadOnlyList<string> consumables);
    void Buy(string product);
    bool IsGenuine(PaidProduct purchase);

    /// <summary>The buyer has what he has paid for.</summary>
    void Confirm(PaidProduct purchase);
}

public sealed record PaidProduct(string Product, string Transaction, string Receipt);
