namespace Nimbo;

/// <summary>The player's money. Callbacks may be null; each is called once.</summary>
public interface ICurrency
{
    /// <summary>Twice for each change: with the answer, and once the cache has followed.</summary>
    Signal<NimboCurrency> OnCurrencyUpdated { get; }
    Dictionary<string, NimboCurrency> CacheCurrencies { get; }

    void GetProfileCurrencies(Action<NimboGetCurrenciesResult>? result);
    void GetProfileCurrencies(string profileID, Action<NimboGetCurrenciesResult>? result);
    void AddCurrencyToProfile(string code, int amount, Action<NimboUpdateCurrencyResult>? result);
    void SubtractCurrencyFromProfile(string profileID, string code, int amount, Action<NimboUpdateCurrencyResult>? result);
    void AddCurrencyToProfile(string profileID, string code, int amount, Action<NimboUpdateCurrencyResult>? result);
    void SubtractCurrencyFromProfile(string code, int amount, Action<NimboUpdateCurrencyResult>? result);

    void GetCurrenciesPacks(Action<NimboGetCurrenciesPacksResult>? result);

    /// <summary>Tags are matched letter for letter; an empty one keeps all.</summary>
    void GetPacksByTag(string tag, Action<NimboGetCurrenciesPacksResult>? result);
    void GrantCurrencyPack(string packID, Action<NimboGrandPackResult>? result);

    /// <summary>Answers inside the call: real money is switched off.</summary>
    void PurchasePackWithRealMoney(string packID, Action<NimboPurchasePackWithRealMoneyResult>? result);
}
