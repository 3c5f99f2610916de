using Nimbo;
using Nimbo.UI;

namespace ZarnStudios;

/// <summary>
/// Raises the parts of the player's car from level to level: what the car can do now, what the next level brings and what
/// it takes. The rules are the <see cref="UpgradeManager"/>'s.
/// </summary>
public sealed partial class UpgradePanel : UISubPanel, ILobbyPage
{
    public static UpgradePanel? Instance;

    [Authored]
    public UpgradeCategoryButton[] categories = [];

    [Authored]
    public FigureBar power = null!,
        torque = null!,
        handling = null!,
        nitro = null!;

    [Authored]
    public RollingNumber ppText = null!;

    [Authored]
    public TextLabel afterPPText = null!,
        _categoryText = null!,
        _categoryLvlText = null!;

    [Authored]
    public ClassBadge classBadge = null!;

    [Authored]
    public RectTransform _itemPrefabRoot = null!;

    [Authored]
    public Button _upgradeButton = null!,
        _instantUPGButton = null!,
        storeButton = null!;

    [Authored]
    public PriceTag upgradePrice = null!,
        instantPrice = null!;

    /// <summary>One of them: no next level, the next level, or nothing known yet.</summary>
    [Authored]
    public SceneObject maxImage = null!,
        notMaxImage = null!,
        waiting = null!;

    [Runtime]
    UpgradedFigures best;

    static UpgradeManager? Rules => UpgradeManager.Instance.Alive();

    protected override void OnCreated()
    {
        base.OnCreated();
        Instance = this;
        Hide();
    }

    protected override void OnEnabled()
    {
        Hear(Events.UILobby.UpgradeCategorySelected, ShowWaiting);
        Hear(Events.UILobby.UpgradedCategorySelected, UpgradedCategorySelected);
        Hear(Events.UILobby.GarageCarSelected, _ => LookAnew());
        Hear(NimboModule.Get<NimboCurrencyModule>().OnCurrencyUpdated, _ => ShowButtons());
        Hear(Events.UILobby.CurrencyShopButtonClicked, OpenStore);
        Hear(NimboModule.Get<NimboInventoryModule>().OnItemAdded, CountResources);
        Hear(storeButton.OnClick, ShowStorePanel);
        Hear(_upgradeButton.OnClick, UpgradeManager.UpgradeButtonClicked);
        Hear(_instantUPGButton.OnClick, () => Rules?.InstantUpgradeButtonClicked());
    }

    /// <summary>It always opens on the engine.</summary>
    public void Init() => Events.UILobby.UpgradeCategorySelected.Call(UpgradePart.All[0].Category);

    /// <summary>At the shelf with what the shown part takes.</summary>
    public void ShowStorePanel() => Events.UILobby.CurrencyShopButtonClicked.Call();

    void OpenStore() => StoreWindow.Open(Array.Find(UpgradePart.All, part => part.Category == Rules?.categorySTR)?.StoreID ?? "");

    /// <summary>The player has bought what may have been missing.</summary>
    void CountResources(NimboInventoryItem bought)
    {
        if (
            GamePlayUIManager.panelEnum == GamePlayUIManager.PanelEnum.Upgrade
            && Rules?.Offer?.Needs.Exists(need => need.ItemID == bought.ItemID) == true
        )
            Events.UILobby.UpgradeCategorySelected.Call(Rules.categorySTR!);
    }

    /// <summary>The player has turned to another car: its parts are at other levels, and nothing may be bought for the first one.</summary>
    async void LookAnew()
    {
        await Delay.NextFrame(this); // By then it is the chosen one.
        if (GamePlayUIManager.panelEnum == GamePlayUIManager.PanelEnum.Upgrade && Rules?.categorySTR is { } part)
            Events.UILobby.UpgradeCategorySelected.Call(part);
    }

    /// <summary>At once nothing can be bought for the old part's price. The page itself only changes when the answer takes longer.</summary>
    async void ShowWaiting(string category)
    {
        const int quickMilliseconds = 150;
        foreach (var tab in categories)
            tab.SetSelected(tab.categorySTR == category);
        if (UpgradePart.All.FirstOrDefault(one => one.Category == category) is { } part)
            _categoryText.Say(part.Name);
        _categoryLvlText.Text = "";
        (_upgradeButton.Interactable, _instantUPGButton.Interactable) = (false, false);
        await Delay.Milliseconds(quickMilliseconds, this);
        if (Rules is { IsLooking: true })
            ShowOne(waiting);
    }

    void ShowOne(SceneObject shown)
    {
        foreach (var one in (SceneObject[])[maxImage, notMaxImage, waiting])
            one.SetActive(one == shown);
    }

    public void UpgradedCategorySelected(string category)
    {
        if (Rules is not { } rules)
            return;
        for (var i = 0; i < categories.Length; i++)
        {
            categories[i].SetSelected(categories[i].categorySTR == category);
            categories[i].SetValue(rules.Levels[i]);
        }
        var part = Array.FindIndex(UpgradePart.All, one => one.Category == category);
        if (part < 0)
            return;
        _categoryText.Say(UpgradePart.All[part].Name);
        _categoryLvlText.Say("Level {0}", rules.Levels[part] + 1);
        ShowFigures(rules, part);
        ShowNeeds(rules.Offer);
        ShowButtons();
    }

    void ShowFigures(UpgradeManager rules, int part)
    {
        if (
            CarManager.Instance.Alive()?.tmpCurrentCarProperties.Alive()?._carData is not { } car
            || UpgradedFigures.Of(car.itemID, rules.Levels) is not { } now
        )
            return;
        int[] next = [.. rules.Levels];
        if (rules.Offer is not null)
            next[part]++;
        var after = UpgradedFigures.Of(car.itemID, next) ?? now;
        car.ppBaseAfter = after.Rating;
        power.Show(now.Power, after.Power - now.Power, best.Power);
        torque.Show(now.Torque, after.Torque - now.Torque, best.Torque);
        handling.Show(now.Handling, after.Handling - now.Handling, best.Handling);
        nitro.Show(now.Nitro, after.Nitro - now.Nitro, best.Nitro);
        classBadge.Show(car.cls);
        ppText.Set(now.Rating);
        afterPPText.Text = after.Rating > now.Rating ? $"+{after.Rating - now.Rating}" : "";
    }

    protected override void OnStart()
    {
        NimboScriptable.Get<ItemsIcons>(); // Made of the whole catalogue, now while the garage is still covered.
        best = UpgradedFigures.Best();
    }

    void ShowNeeds(UpgradeOffer? offer)
    {
        for (var i = _itemPrefabRoot.ChildCount - 1; i >= 0; i--)
            Destroy(_itemPrefabRoot.GetChild(i).SceneObject);
        foreach (var need in offer?.Needs ?? [])
            UpgradeItemPrefab.Add(_itemPrefabRoot, PartWidth).Show(need);
        ShowOne(offer is null ? maxImage : notMaxImage);
    }

    /// <summary>Also after a change of the player's money.</summary>
    void ShowButtons()
    {
        if (Rules?.Offer is not { } offer)
            return;
        Switch(_upgradeButton, upgradePrice.Show(offer.Price) && offer.HasResources);
        Switch(_instantUPGButton, instantPrice.Show(offer.InstantPrice));
    }

    static void Switch(Button button, bool on) => (button.Interactable, button.GetComponent<CanvasGroup>()!.Opacity) = (on, on ? 1f : 0.4f);
}
