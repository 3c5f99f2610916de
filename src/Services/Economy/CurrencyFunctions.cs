using Nimbo;

namespace ZarnServices;

/// <summary>Balances.</summary>
[CloudFunctions]
static class CurrencyFunctions
{
    [ReadsOthers]
    public static FunctionCurrenciesResult GetProfileVirtualCurrency(PlayerCall call, FunctionBaseRequest body) => new()
    {
        TargetID = body.ProfileID!,
        Currencies = call.Wallet.Balances(body.ProfileID!).ToDictionary(balance => balance.Key, balance => new NimboCurrency { Code = balance.Key, Value = balance.Value }),
    };

    public static FunctionChangeCurrencyResult AddProfileVirtualCurrency(PlayerCall call, FunctionChangeCurrencyRequest body) =>
        Changed(call, body.Code, body.Amount, call.Wallet.Add(call.Player, body.Code, body.Amount));

    public static FunctionChangeCurrencyResult SubtractProfileVirtualCurrency(PlayerCall call, FunctionChangeCurrencyRequest body) =>
        Changed(call, body.Code, -body.Amount, call.Wallet.Subtract(call.Player, body.Code, body.Amount));

    static FunctionChangeCurrencyResult Changed(PlayerCall call, string code, int change, int balance) =>
        new() { TargetID = call.Player, BalanceChange = change, UpdatedCurrency = new() { Code = code, Value = balance } };
}
