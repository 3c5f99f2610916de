namespace Nimbo;

public sealed class FunctionChangeCurrencyRequest : FunctionBaseRequest
{
    public string Code = "";
    public int Amount;
}

public sealed class FunctionChangeCurrencyResult
{
    public string TargetID = "";
    public int BalanceChange;
    public NimboCurrency? UpdatedCurrency;
}

public sealed class FunctionCurrenciesResult
{
    public string TargetID = "";
    public Dictionary<string, NimboCurrency> Currencies = [];
}

public sealed class NimboGetCurrenciesResult : NimboBaseResult
{
    public string TargetID = "";
    public Dictionary<string, NimboCurrency> Currencies = [];
}

public sealed class NimboUpdateCurrencyResult : NimboBaseResult
{
    public string TargetID = "";
    public int BalanceChange;
    public NimboCurrency? UpdatedCurrency;
}

// Currency packs.

public sealed class FunctionGrantItemRequest : FunctionBaseRequest
{
    public string ItemID = "";
}

public sealed class FunctionCatalogItemsResult
{
    public List<CatalogItem> Items = [];
}

public sealed class FunctionGrantCurrencyPackResult
{
    public string ProfileID = "";
    public Dictionary<string, uint> GrantedCurrencies = [];
}

public sealed class NimboGetCurrenciesPacksResult : NimboBaseResult
{
    public List<NimboCurrencyPack> Packs = [];
}

public sealed class NimboGrandPackResult : NimboBaseResult
{
    public string ProfileID = "";
    public Dictionary<string, uint> GrantedCurrencies = [];
}

public sealed class NimboPurchasePackWithRealMoneyResult : NimboBaseResult
{
    public string TransactionID = "";
    public string ProfileID = "";
    public Dictionary<string, uint>? GrantedCurrencies;
}
