namespace Nimbo;

/// <summary>The player's money. Callbacks may be null; each one is called once.</summary>
public interface ICurrency
{
    /// <summary>
    /// Raised when the cache has been refreshed after a change. Adding or subtracting money also raises it earlier, as soon as the response
    /// arrives.
    /// </summary>
    Signal<NimboCurrency> OnCurrencyUpdated { get; }
    Dictionary<string, NimboCurrency> CacheCurrencies { get; }

    void GetProfileCurrencies(Action<NimboGetCurrenciesResult>? result);
    void GetProfileCurrencies(string profileID, Action<NimboGetCurrenciesResult>? result);
    void AddCurrencyToProfile(string code, int amount, Action<NimboUpdateCurrencyResult>? result);
    void SubtractCurrencyFromProfile(string profileID, string code, int amount, Action<NimboUpdateCurrencyResult>? result);
    void AddCurrencyToProfile(string profileID, string code, int amount, Action<NimboUpdateCurrencyResult>? result);
    void SubtractCurrencyFromProfile(string code, int amount, Action<NimboUpdateCurrencyResult>? result);

    void GetCurrenciesPacks(Action<NimboGetCurrenciesPacksResult>? result);

    /// <summary>Tags are case-sensitive. An empty tag returns all packs.</summary>
    void GetPacksByTag(string tag, Action<NimboGetCurrenciesPacksResult>? result);

    void GrantCurrencyPack(string packID, Action<NimboGrandPackResult>? result);

    /// <summary>Calls back immediately, with an error, because <see cref="INimboInAppPurchase"/> is switched off.</summary>
    void PurchasePackWithRealMoney(string packID, Action<NimboPurchasePackWithRealMoneyResult>? result);
}
