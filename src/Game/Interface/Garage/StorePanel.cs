using Nimbo;
using Nimbo.UI;
using ZarnStudios.UIBase;

namespace ZarnStudios;

/// <summary>Packs of cash, gold and gems for real money; what game money buys is in the store window behind it.</summary>
public sealed partial class StorePanel : UIBasePanel, ILobbyPage
{
    public static StorePanel? Instance;

    /// <summary>Cash, gold, gems.</summary>
    [Authored] public Toggle[] tabs = [];
    [Authored] public RectTransform[] areas = [];
    [Authored] public Button storeButton = null!;
    /// <summary>Instead of prices, where nothing can be bought for real money.</summary>
    [Authored] public SceneObject closedHint = null!;

    [Runtime] readonly List<StoreProduct> products = [];

    static IInAppPurchases Service => Game.Current.Outside.Purchases;

    protected override void OnCreated()
    {
        base.OnCreated();
        Instance = this;
    }

    protected override void OnEnabled()
    {
        for (var i = 0; i < tabs.Length; i++)
        {
            var area = areas[i].SceneObject;
            Hear(tabs[i].OnValueChanged, area.SetActive);
        }
        Hear(storeButton.OnClick, static () => StoreWindow.Open());
        Service.Initialised += ShowPrices;
        Service.InitialiseFailed += InitialiseFailed;
    }

    protected override void OnDisabled()
    {
        Service.Initialised -= ShowPrices;
        Service.InitialiseFailed -= InitialiseFailed;
    }

    public async void Init()
    {
        if (products.Count == 0 && !await LoadProducts()) return;
        ShowPrices();
        RealMoneySale.Open();
    }

    /// <summary>By the currency's code.</summary>
    public void ShowPacksOf(string code)
    {
        tabs[code switch { "CR" => 0, "GD" => 1, _ => 2 }].IsOn = true;
    }

    async Task<bool> LoadProducts()
    {
        var answer = await this.Ask<NimboGetCurrenciesPacksResult>(NimboModule.Get<NimboCurrencyModule>().GetCurrenciesPacks);
        if (!answer.IsSuccess)
        {
            new PopupViewer().ShowFabError(answer.Error!);
            return false;
        }
        if (products.Count > 0) return true; // Two visits in a row.
        foreach (var pack in answer.Packs)
            if (Array.IndexOf(Tags, pack.Tag) is >= 0 and var tab) products.Add(StoreProduct.Add(areas[tab], pack));
        return products.Count > 0;
    }

    void ShowPrices()
    {
        foreach (var product in products) product.ShowPrice(Service.Prices?.GetValueOrDefault(product.ProductID));
        if (Service.Prices is not null) closedHint.SetActive(false);
    }

    void InitialiseFailed(string reason)
    {
        Log.Info("OnInitialized  error : " + reason);
        closedHint.SetActive(true);
    }
}
