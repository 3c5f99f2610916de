using Nimbo;
using Nimbo.UI;

namespace ZarnStudios;

/// <summary>
/// The page for upgrading the player's car. Shows the car's stats, and the effect and cost of each part's next level. The rules are in
/// <see cref="UpgradeManager"/>.
/// </summary>
public sealed partial class UpgradePanel : UISubPanel, ILobbyPage
{
    public static UpgradePanel? Instance;

    [Authored]
    public UpgradeCategoryButton[] categories = [];

    [Authored]
    public StatBar power = null!;

    [Authored]
    public StatBar torque = null!;

    [Authored]
    public StatBar handling = null!;

    [Authored]
    public StatBar nitro = null!;

    [Authored]
    public RollingNumber ppText = null!;

    [Authored]
    public TextLabel afterPPText = null!;

    [Authored]
    public TextLabel _categoryText = null!;

    [Authored]
    public TextLabel _categoryLvlText = null!;

    [Authored]
    public ClassBadge classBadge = null!;

    [Authored]
    public RectTransform _itemPrefabRoot = null!;

    [Authored]
    public Button _upgradeButton = null!;

    [Authored]
    public Button _instantUPGButton = null!;

    [Authored]
    public Button storeButton = null!;

    [Authored]
    public PriceTag upgradePrice = null!;

    [Authored]
    public PriceTag instantPrice = null!;

    /// <summary>Shown if the part is at its highest level.</summary>
    [Authored]
    public SceneObject maxImage = null!;

    /// <summary>Shown if the part has a next level.</summary>
    [Authored]
    public SceneObject notMaxImage = null!;

    /// <summary>Shown while the next level is loading.</summary>
    [Authored]
    public SceneObject waiting = null!;

    [Runtime]
    CarStats best;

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
        Hear(Events.UILobby.GarageCarSelected, _ => ReloadForCar());
        Hear(NimboModule.Get<NimboCurrencyModule>().OnCurrencyUpdated, _ => ShowButtons());
        Hear(Events.UILobby.CurrencyShopButtonClicked, OpenStore);
        Hear(NimboModule.Get<NimboInventoryModule>().OnItemAdded, ReloadForResource);
        Hear(storeButton.OnClick, ShowStorePanel);
        Hear(_upgradeButton.OnClick, UpgradeManager.UpgradeButtonClicked);
        Hear(_instantUPGButton.OnClick, () => Rules?.InstantUpgradeButtonClicked());
    }

    /// <summary>Opens the page with the engine selected.</summary>
    public void Init() => Events.UILobby.UpgradeCategorySelected.Call(UpgradePart.All[0].Category);

    /// <summary>Opens the store at the shelf with the resources for the shown part.</summary>
    public void ShowStorePanel() => Events.UILobby.CurrencyShopButtonClicked.Call();

    void OpenStore() => StoreWindow.Open(Array.Find(UpgradePart.All, part => part.Category == Rules?.categorySTR)?.StoreID ?? "");

    /// <summary>Reloads the next level after the player has bought a resource for it.</summary>
    void ReloadForResource(NimboInventoryItem bought)
    {
        if (
            GamePlayUIManager.panelEnum == GamePlayUIManager.PanelEnum.Upgrade
            && Rules?.Offer?.Needs.Exists(need => need.ItemID == bought.ItemID) == true
        )
            Events.UILobby.UpgradeCategorySelected.Call(Rules.categorySTR!);
    }

    /// <summary>Reloads the next level after the player has selected another car, because its parts have other levels.</summary>
    async void ReloadForCar()
    {
        await Delay.NextFrame(this); // The car is selected by then.
        if (GamePlayUIManager.panelEnum == GamePlayUIManager.PanelEnum.Upgrade && Rules?.categorySTR is { } part)
            Events.UILobby.UpgradeCategorySelected.Call(part);
    }

    /// <summary>
    /// Disables the buttons at once, so that nothing is bought at the previous part's price. The page only shows that it's waiting if the
    /// response takes longer.
    /// </summary>
    async void ShowWaiting(string category)
    {
        const int quickMilliseconds = 150;
        foreach (var tab in categories)
            tab.SetSelected(tab.categorySTR == category);
        if (UpgradePart.All.FirstOrDefault(one => one.Category == category) is { } part)
            _categoryText.Say(part.Name);
        _categoryLvlText.Text = "";
        _upgradeButton.Interactable = false;
        _instantUPGButton.Interactable = false;
        await Delay.Milliseconds(quickMilliseconds, this);
        if (Rules is { IsLoading: true })
            ShowOnly(waiting);
    }

    void ShowOnly(SceneObject shown)
    {
        foreach (var one in (SceneObject[])[maxImage, notMaxImage, waiting])
            one.SetActive(one == shown);
    }

    public void UpgradedCategorySelected(string category)
    {
        if (Rules is not { } rules)
            return;
        var levels = rules.Levels;
        for (var i = 0; i < categories.Length; i++)
        {
            categories[i].SetSelected(categories[i].categorySTR == category);
            categories[i].SetValue(levels[i]);
        }
        var part = Array.FindIndex(UpgradePart.All, one => one.Category == category);
        if (part < 0)
            return;
        _categoryText.Say(UpgradePart.All[part].Name);
        _categoryLvlText.Say("Level {0}", levels[part] + 1);
        ShowFigures(levels, part, rules.Offer is not null);
        ShowNeeds(rules.Offer);
        ShowButtons();
    }

    void ShowFigures(int[] levels, int part, bool canRise)
    {
        if (
            CarManager.Instance.Alive()?.tmpCurrentCarProperties.Alive()?._carData is not { } car
            || CarStats.Of(car.itemID, levels) is not { } now
        )
            return;
        int[] next = [.. levels];
        if (canRise)
            next[part]++;
        var after = CarStats.Of(car.itemID, next) ?? now;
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
        NimboScriptable.Get<ItemsIcons>(); // Creates the icons of the whole catalog now, while the garage is still covered.
        best = CarStats.Best();
    }

    void ShowNeeds(UpgradeOffer? offer)
    {
        for (var i = _itemPrefabRoot.ChildCount - 1; i >= 0; i--)
            Destroy(_itemPrefabRoot.GetChild(i).SceneObject);
        foreach (var need in offer?.Needs ?? [])
            UpgradeItemPrefab.Add(_itemPrefabRoot, PartWidth).Show(need);
        ShowOnly(offer is null ? maxImage : notMaxImage);
    }

    /// <summary>
    /// Updates the prices, and enables the buttons that the player can afford. Also called when the player's money changes.
    /// </summary>
    void ShowButtons()
    {
        if (Rules?.Offer is not { } offer)
            return;
        Switch(_upgradeButton, upgradePrice.Show(offer.Price) && offer.HasResources);
        Switch(_instantUPGButton, instantPrice.Show(offer.InstantPrice));
    }

    static void Switch(Button button, bool on) => (button.Interactable, button.GetComponent<CanvasGroup>()!.Opacity) = (on, on ? 1f : 0.4f);
}
