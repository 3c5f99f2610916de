namespace Nimbo;

/// <summary>Creates the requests for balances and currency packs.</summary>
public sealed class FabCurrency : FabExecuter
{
    public BackendCall<FunctionChangeCurrencyResult> AddProfileCurrerncy(string profileID, string code, int amount) =>
        BackendCall.ToFunction<FunctionChangeCurrencyResult>(
            AzureFunctions.AddProfileVirtualCurrency,
            new FunctionChangeCurrencyRequest
            {
                ProfileID = profileID,
                Code = code,
                Amount = amount,
            }
        );

    public BackendCall<FunctionChangeCurrencyResult> SubtractProfileCurrerncy(string profileID, string code, int amount) =>
        BackendCall.ToFunction<FunctionChangeCurrencyResult>(
            AzureFunctions.SubtractProfileVirtualCurrency,
            new FunctionChangeCurrencyRequest
            {
                ProfileID = profileID,
                Code = code,
                Amount = amount,
            }
        );

    public BackendCall<FunctionCurrenciesResult> GetProfileCurrencies(string profileID) =>
        BackendCall.ToFunction<FunctionCurrenciesResult>(
            AzureFunctions.GetProfileVirtualCurrency,
            new FunctionBaseRequest { ProfileID = profileID }
        );

    /// <param name="tag">Tag of the packs, or an empty string for all packs.</param>
    public BackendCall<FunctionCatalogItemsResult> GetCurrenciesPacks(string tag) =>
        BackendCall.ToFunction<FunctionCatalogItemsResult>(AzureFunctions.GetCurrenciesPack, new FunctionKeyRequest { Key = tag });

    public BackendCall<FunctionGrantCurrencyPackResult> GrantCurrencyPack(string profileID, string packID) =>
        BackendCall.ToFunction<FunctionGrantCurrencyPackResult>(
            AzureFunctions.GrantCurrencyPack,
            new FunctionGrantItemRequest { ProfileID = profileID, ItemID = packID }
        );
}
