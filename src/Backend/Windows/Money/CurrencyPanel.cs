namespace Nimbo.UI;

public enum CurrencyDisplayOptions
{
    ALL = 0,
    SELECTED = 1,
}

/// <summary>Bar with the player's money. It's created once, and survives scene loads.</summary>
public sealed partial class CurrencyPanel : Component
{
    public enum CurrencyEnum
    {
        GD = 0,
        CR = 1,
        UQ = 2,
    }

    public static CurrencyPanel? Instance;

    public CurrencyDisplayOptions DisplayOption;
    public string[] SelectedCurrencies = [];

    [Authored]
    public Transform Root = null!;

    [Runtime]
    public CurrencyPrefabs Prefabs { get; private set; } = null!;

    [Runtime]
    public AuthData AuthData { get; private set; } = null!;

    [Runtime]
    public ICurrency Currencies { get; private set; } = null!;

    [Runtime]
    public List<CurrencyItem> CurrenciesUI { get; } = [];

    [Runtime]
    bool started;

    /// <summary>
    /// Whether the latest subtraction has succeeded. If several callers subtract money at the same time, this may be another caller's
    /// result. If the outcome matters, use the callback of <see cref="SubCurrency(string, int, Action{NimboUpdateCurrencyResult})"/>.
    /// </summary>
    [Runtime]
    public bool OnceSubCurrency { get; private set; }

    /// <summary>Shows the bar, and creates it if there is none yet.</summary>
    public static void ShowBar()
    {
        if (!Instance)
            UIView.ShowWindow(NimboScriptable.Get<CurrencyPrefabs>().CurrencyPanel);
        else if (Instance!.started)
            Instance.Refresh();
        Instance!.IsShown = true;
    }

    /// <summary>
    /// Whether the bar is visible. It stays active while hidden, because other code uses it. When it appears, it fetches the balances: the
    /// player may have earned or spent money on another device.
    /// </summary>
    public bool IsShown
    {
        set
        {
            if (value)
                NimboModule.Get<NimboCurrencyModule>().Refresh();
            isShown = value;
            GetComponent<CanvasGroup>()!.Opacity = value ? 1f : 0f;
            foreach (var item in CurrenciesUI)
                item.IsSeen = value;
        }
    }

    [Runtime]
    bool isShown;

    /// <summary>Lets the player press the amounts only where that opens the store: not after a drive, and not in the showroom.</summary>
    protected override void OnFrame()
    {
        var takesInput = isShown && NimboModule.Get<NimboCurrencyModule>().OnBuyCurrencyClicked.HasListeners;
        var group = GetComponent<CanvasGroup>()!;
        group.Interactable = takesInput;
        group.BlocksPointer = takesInput;
    }

    /// <summary>Keeps the bar above the windows while any window that sells or gives something is open.</summary>
    public void ComeForward(Component window, bool isOpen)
    {
        if (isOpen)
            frontWindows.Add(window);
        else
            frontWindows.Remove(window);
        GetComponent<Canvas>()!.SortingOrder = frontWindows.Count > 0 ? CurrencyTemplates.ForwardOrder : CurrencyTemplates.CanvasOrder;
    }

    /// <summary>
    /// Freezes the amounts until the last window releases them, so that they don't reveal a prize before the player has seen it.
    /// </summary>
    public void Hold(Component window, bool isHeld)
    {
        if (isHeld)
            holding.Add(window);
        else if (holding.Remove(window))
            ShowBalances();
    }

    [Runtime]
    readonly HashSet<Component> frontWindows = [];

    [Runtime]
    readonly HashSet<Component> holding = [];
    public bool IsHeld => holding.Count > 0;

    protected override void OnCreated()
    {
        if (Instance && !ReferenceEquals(Instance, this))
        {
            Destroy(SceneObject);
            return;
        }
        Instance = this;
        Transform.SetParent(null, keepWorldPose: false);
        Game.Current.Scenes.KeepAcrossLoads(SceneObject);
    }

    protected override void OnStart()
    {
        Prefabs = NimboScriptable.Get<CurrencyPrefabs>();
        AuthData = NimboScriptable.Get<AuthData>();
        Currencies = NimboModule.Get<NimboCurrencyModule>();
        Currencies.OnCurrencyUpdated.AddListener(OnCurrencyUpdated);
        started = true;
        foreach (var code in Enum.GetNames<CurrencyEnum>())
            RegisterBalance(code);
        if (AuthData.PreloadCurrency)
            Spawn(Currencies.CacheCurrencies);
        else
            Currencies.GetProfileCurrencies(answer =>
            {
                if (answer.IsSuccess)
                    Spawn(answer.Currencies);
            });
    }

    protected override void OnDestroyed()
    {
        if (started)
            Currencies.OnCurrencyUpdated.RemoveListener(OnCurrencyUpdated);
    }

    // ---- The game's money ----

    public void AddCurrency(string code, int amount) => Currencies.AddCurrencyToProfile(code, amount, null);

    public void SubCurrency(string code, int amount) => SubCurrency(code, amount, null);

    /// <summary>Subtracts money and reports the outcome to the caller.</summary>
    public void SubCurrency(string code, int amount, Action<NimboUpdateCurrencyResult>? done)
    {
        OnceSubCurrency = false;
        Log.Detail("result key : " + code);
        Log.Detail("result value : " + amount);
        Currencies.SubtractCurrencyFromProfile(code, amount, result =>
        {
            if (result.IsSuccess)
                OnceSubCurrency = true;
            Log.Info(result.IsSuccess ? "result.IsSuccess" : "result.error " + result.Error?.Message);
            done?.Invoke(result);
        });
    }

    public int GetCurrency(string code) =>
        CurrenciesUI.Find(item => item.Currency?.Code == code)?.Currency?.Value
        ?? Currencies.CacheCurrencies.GetValueOrDefault(code)?.Value
        ?? 0;

    public Sprite? GetCurrencyIcon(string code) => NimboScriptable.Get<CurrencyIcons>().GetSprite(code);

    /// <summary>Returns the currency's name as a term of the text tables.</summary>
    public string GetCurrencyName(string code) =>
        code switch
        {
            "GD" => "GOLD",
            "CR" => "CASH",
            _ => "UNIQE",
        };

    public static CurrencyEnum ConvertCurrencyEnum(string code) =>
        code switch
        {
            "UQ" => CurrencyEnum.UQ,
            "GD" => CurrencyEnum.GD,
            _ => CurrencyEnum.CR,
        };

    // ---- The bar ----

    void Spawn(Dictionary<string, NimboCurrency> currencies)
    {
        foreach (var (code, currency) in currencies)
        {
            if (DisplayOption == CurrencyDisplayOptions.SELECTED && !SelectedCurrencies.Contains(code))
                continue;
            var item = SceneObject.Instantiate(Prefabs.CurrencyItem, Root).GetComponent<CurrencyItem>()!;
            item.Name = code;
            item.Display(currency);
            CurrenciesUI.Add(item);
        }
    }

    /// <summary>Shows the current amounts. Another player may have signed in since the bar was last visible.</summary>
    void Refresh()
    {
        if (CurrenciesUI.Count == 0)
            Spawn(Currencies.CacheCurrencies);
        ShowBalances();
    }

    void ShowBalances()
    {
        foreach (var currency in Currencies.CacheCurrencies.Values)
            OnCurrencyUpdated(currency);
    }

    void OnCurrencyUpdated(NimboCurrency currency)
    {
        foreach (var item in CurrenciesUI)
            item.UpdateCurrency(currency);
    }

    void RegisterBalance(string code) => Game.Current.NamedValues.Offer(code, this, () => GetCurrency(code));
}
