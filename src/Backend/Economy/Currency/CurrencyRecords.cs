namespace Nimbo;

public sealed class FunctionChangeCurrencyRequest : FunctionBaseRequest { public string Code = ""; public int Amount; }
public sealed class FunctionChangeCurrencyResult { public string TargetID = ""; public int BalanceChange; public NimboCurrency? UpdatedCurrency; }
public sealed class FunctionCurrenciesResult { public string TargetID = ""; public Dictionary<string, NimboCurrency> Currencies = []; }

public sealed class NimboGetCurrenciesResult : NimboBaseResult { public string TargetID = ""; public Dictionary<string, NimboCurrency> Currencies = []; }
public sealed class NimboUpdateCurrencyResult : NimboBaseResult { public string TargetID = ""; public int BalanceChange; public NimboCurrency? UpdatedCurrency; }
