namespace Nimbo;

/// <summary>
/// The only cache of the player's balances. Call <see cref="ChangeRequest"/> to refresh it after a balance has changed on the backend.
/// </summary>
public sealed class NimboCurrencyModule : NimboModule, ICurrency
{
    public const string PacksCatalog = "NimboCurrency";

    IProfile Profile = null!;
    FabCurrency FabCurrency = null!;
    INimboInAppPurchase InAppPurchase = null!;
    AuthData AuthData = null!;

    public Signal<NimboCurrency> OnCurrencyUpdated { get; } = new();

    /// <summary>Raised with a currency code when the player clicks a currency to buy more of it.</summary>
    public Signal<string> OnBuyCurrencyClicked { get; } = new();

    public Dictionary<string, NimboCurrency> CacheCurrencies { get; private set; } = [];

    /// <summary>Currencies whose <see cref="OnCurrencyUpdated"/> event is due after the next successful fetch.</summary>
    readonly List<string> changedCodes = [];

    Refetcher refetcher = null!;

    protected override void Init()
    {
        Profile = Get<NimboProfileModule>();
        InAppPurchase = Get<NimboInAppPurchaseModule>();
        FabCurrency = FabExecuter.Get<FabCurrency>();
        AuthData = NimboScriptable.Get<AuthData>();
        Get<NimboAuthModule>().OnLoginEvent.AddListener(OnLoginSuccess);
        refetcher = new(Fetch);
        ServiceClient.Current.ChangeFailed += Refresh;
    }

    protected override void OnLogout()
    {
        CacheCurrencies = [];
        changedCodes.Clear();
        refetcher.Stop();
    }

    public NimboCurrency GetFromCache(string code) => CacheCurrencies.GetValueOrDefault(code) ?? NimboCurrency.Default(code);

    /// <summary>Refreshes the cache.</summary>
    public void GetProfileCurrencies(Action<NimboGetCurrenciesResult>? result) =>
        GetProfileCurrencies(Profile.ProfileID, result, cached: true);

    /// <summary>Doesn't change the cache.</summary>
    public void GetProfileCurrencies(string profileID, Action<NimboGetCurrenciesResult>? result) =>
        GetProfileCurrencies(profileID, result, cached: false);

    void GetProfileCurrencies(string profileID, Action<NimboGetCurrenciesResult>? result, bool cached) =>
        FabCurrency
            .GetProfileCurrencies(profileID)
            .Report(result, (answer, r) =>
            {
                if (cached)
                    CacheCurrencies = answer.Currencies;
                r.TargetID = profileID;
                r.Currencies = answer.Currencies;
            });

    public void AddCurrencyToProfile(string code, int amount, Action<NimboUpdateCurrencyResult>? result) =>
        AddCurrencyToProfile(Profile.ProfileID, code, amount, result);

    public void AddCurrencyToProfile(string profileID, string code, int amount, Action<NimboUpdateCurrencyResult>? result) =>
        Change(FabCurrency.AddProfileCurrerncy(profileID, code, amount), profileID, result);

    public void SubtractCurrencyFromProfile(string code, int amount, Action<NimboUpdateCurrencyResult>? result) =>
        SubtractCurrencyFromProfile(Profile.ProfileID, code, amount, result);

    public void SubtractCurrencyFromProfile(string profileID, string code, int amount, Action<NimboUpdateCurrencyResult>? result) =>
        Change(FabCurrency.SubtractProfileCurrerncy(profileID, code, amount), profileID, result);

    void Change(BackendCall<FunctionChangeCurrencyResult> call, string profileID, Action<NimboUpdateCurrencyResult>? result) =>
        call.Report(
            result,
            (answer, r) =>
            {
                if (profileID == Profile.ProfileID && answer.UpdatedCurrency is { } updated)
                    ChangeRequest(updated.Code);
                r.TargetID = answer.TargetID;
                r.BalanceChange = answer.BalanceChange;
                r.UpdatedCurrency = answer.UpdatedCurrency;
            },
            r =>
            {
                if (profileID == Profile.ProfileID && r.UpdatedCurrency is { } updated)
                    OnCurrencyUpdated.Raise(updated);
            }
        );

    /// <summary>
    /// Fetches all balances, and retries until it succeeds. Then raises <see cref="OnCurrencyUpdated"/> for these codes and for all other
    /// balances that have changed.
    /// </summary>
    public void ChangeRequest(params IReadOnlyList<string> codes)
    {
        changedCodes.AddRange(codes.Except(changedCodes));
        refetcher.Start();
    }

    /// <summary>Fetches all balances, and raises <see cref="OnCurrencyUpdated"/> for those that have changed.</summary>
    public void Refresh() => ChangeRequest();

    void Fetch(Action<bool> onEnded)
    {
        var before = CacheCurrencies;
        GetProfileCurrencies(answer =>
        {
            onEnded(answer.IsSuccess);
            if (!answer.IsSuccess)
                return;
            changedCodes.AddRange(
                answer
                    .Currencies.Keys.Where(code => before.GetValueOrDefault(code)?.Value != answer.Currencies[code].Value)
                    .Except(changedCodes)
            );
            if (refetcher.IsOutdated)
                return; // Something has changed meanwhile: the next response is the first that includes it.
            string[] changed = [.. changedCodes];
            changedCodes.Clear();
            foreach (var code in changed)
                if (answer.Currencies.TryGetValue(code, out var currency))
                    OnCurrencyUpdated.Raise(currency);
        });
    }

    // ---- Packs ----

    public void GetCurrenciesPacks(Action<NimboGetCurrenciesPacksResult>? result) => GetPacksByTag("", result);

    public void GetPacksByTag(string tag, Action<NimboGetCurrenciesPacksResult>? result) =>
        FabCurrency
            .GetCurrenciesPacks(tag)
            .Report(result, (answer, r) =>
                r.Packs = [.. answer.Items.Select(entry => new NimboCurrencyPack(entry)).Where(pack => tag.Length == 0 || pack.Tag == tag)]
            );

    public void GrantCurrencyPack(string packID, Action<NimboGrandPackResult>? result) =>
        FabCurrency
            .GrantCurrencyPack(Profile.ProfileID, packID)
            .Report(result, (answer, r) =>
            {
                ChangeRequest([.. answer.GrantedCurrencies.Keys]);
                r.ProfileID = answer.ProfileID;
                r.GrantedCurrencies = answer.GrantedCurrencies;
            });

    public void PurchasePackWithRealMoney(string packID, Action<NimboPurchasePackWithRealMoneyResult>? result) =>
        InAppPurchase.PurchaseItem(packID, PacksCatalog, purchase =>
        {
            if (!purchase.IsSuccess)
            {
                result?.Invoke(new() { Error = purchase.Error });
                return;
            }
            ChangeRequest([.. purchase.GrantedCurrencies?.Keys ?? Enumerable.Empty<string>()]);
            result?.Invoke(
                new()
                {
                    IsSuccess = true,
                    TransactionID = purchase.TransactionID,
                    ProfileID = purchase.ProfileID,
                    GrantedCurrencies = purchase.GrantedCurrencies,
                }
            );
        });

    void OnLoginSuccess(NimboLoginResult login)
    {
        if (!login.IsSuccess || !AuthData.PreloadCurrency)
            return;
        var payload = login.Result?.InfoResultPayload;
        CacheCurrencies = (payload?.UserVirtualCurrency ?? []).ToDictionary(
            balance => balance.Key,
            balance =>
            {
                var recharge = payload?.UserVirtualCurrencyRechargeTimes?.GetValueOrDefault(balance.Key);
                return new NimboCurrency
                {
                    Code = balance.Key,
                    Value = balance.Value,
                    Rechargeable = recharge is not null,
                    MaxRecharge = recharge?.RechargeMax ?? 0,
                    RechargeTime = recharge?.RechargeTime,
                    SecondsToRecharge = recharge?.SecondsToRecharge ?? 0,
                };
            }
        );
    }
}
