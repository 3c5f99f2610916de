using Nimbo;
using Nimbo.UI;

namespace ZarnStudios;

/// <summary>
/// The paint shop: paint, rims and body parts are tried on the player's car. What he doesn't own yet goes into a cart, at
/// most one thing of each kind; leaving puts the car back.
/// </summary>
public sealed partial class CustomizePanel : UISubPanel, ILobbyPage
{
    public static CustomizePanel? Instance;

    [Authored]
    public CustomizeParentPrefab[] categories = [];

    [Authored]
    public ScrollView parts = null!;

    [Authored]
    public RectTransform customizePrefabRoot = null!,
        customizeShopPrefabRoot = null!;

    [Authored]
    public Button buyButton = null!;

    /// <summary>The cart's totals, one for each currency.</summary>
    [Authored]
    public PriceTag[] totals = [];

    [Runtime]
    public List<CustomizePrefab> customizePrefabList = [];

    /// <summary>The cart, in the order in which it was filled.</summary>
    [Runtime]
    public List<CustomizeShopPrefab> customizeShopPrefabList = [];

    protected override void OnCreated()
    {
        Instance = this;
        base.OnCreated();
        Hide();
        Game.Current.Figures.Offer("cart", this, () => customizeShopPrefabList.Count);
    }

    protected override void OnEnabled()
    {
        Hear(Events.UILobby.CustomizeCatalogChanged, CustomizeCatalogChanged);
        Hear(Events.UILobby.BackToCustomize, () => Drop(static _ => true));
        Hear(Events.Common.RemoveItem, RemoveItem);
        Hear(NimboModule.Get<NimboCurrencyModule>().OnCurrencyUpdated, _ => CheckBuyButton());
        Hear(buyButton.OnClick, static () => Events.Common.PopupPanelShowed.Call(PopupPanel.PopUpEnum.customize));
        CheckBuyButton();
    }

    public void Init() => Open(CarLook.BodyColor.Category);

    /// <summary>After a purchase: the shelf before which the player stands.</summary>
    public void OpenAgain() =>
        Open(Array.Find(categories, static one => one.selectedGO.ActiveSelf)?.customizeCatalogStr ?? CarLook.BodyColor.Category);

    public void Open(string category)
    {
        foreach (var one in categories)
            one.selectedGO.SetActive(one.customizeCatalogStr == category);
        Events.UILobby.CustomizeCatalogButtonClicked.Call(category);
    }

    void CustomizeCatalogChanged(List<NimboItem> items)
    {
        var isSame = customizePrefabList.Count > 0 && items.Count > 0 && customizePrefabList[0].Item.Category == items[0].Category;
        if (!isSame)
            parts.NormalizedPosition = new(0f, 1f);
        foreach (var row in customizePrefabList)
            Destroy(row.SceneObject);
        customizePrefabList.Clear();
        var owned = CustomizationManager.Instance!.allInventoryItems.Select(static item => item.ItemID).ToHashSet();
        foreach (var item in items)
        {
            var row = CustomizePrefab.Add(customizePrefabRoot);
            row.Show(item, owned.Contains(item.ItemID));
            customizePrefabList.Add(row);
        }
        if (items.Count > 0)
            Mark(customizeShopPrefabList.Find(row => row.categoryName == items[0].Category)?.itemID ?? StoredPart(items[0].Category));
        new PopupViewer().HideLoadingPopup();
    }

    void Mark(string itemID)
    {
        foreach (var row in customizePrefabList)
            row.SetSelected(row.Item.ItemID == itemID);
    }

    /// <summary>It is on the car at once; what the player owns stays on it.</summary>
    public void Choose(CustomizePrefab row)
    {
        if (CarManager.ChosenCarId is not { } car)
            return;
        var item = row.Item;
        Mark(item.ItemID);
        Drop(one => one.categoryName == item.Category);
        Events.UILobby.CustomizeItemButtonClicked.Call(item.ItemID, car, Guid.Empty, 0);
        if (row._owned)
            PopupPanel.Store(item.Category, car, item.ItemID);
        else if (item.Prices is { Count: > 0 })
            customizeShopPrefabList.Add(CustomizeShopPrefab.Add(customizeShopPrefabRoot, item));
        CheckBuyButton();
    }

    // ---- The cart ----

    /// <summary>What of a kind is in the cart for this car; null when there is nothing.</summary>
    public string? TriedOn(string car, string category) =>
        customizeShopPrefabList
            .Find(row => row.categoryName == category && row.itemID.EndsWith("_" + car, StringComparison.Ordinal))
            ?.itemID;

    /// <summary>The car gets back what it had in its place.</summary>
    void RemoveItem(string itemID)
    {
        if (customizeShopPrefabList.Find(row => row.itemID == itemID) is not { } row || CarManager.ChosenCarId is not { } car)
            return;
        var stored = StoredPart(row.categoryName);
        Drop(one => one == row);
        Events.UILobby.CustomizeItemButtonClicked.Call(stored, car, Guid.Empty, 0);
        if (customizePrefabList.Exists(one => one.Item.ItemID == stored))
            Mark(stored);
    }

    public void Drop(Predicate<CustomizeShopPrefab> isMeant)
    {
        foreach (var row in customizeShopPrefabList.FindAll(isMeant))
            Destroy(row.SceneObject);
        customizeShopPrefabList.RemoveAll(isMeant);
        CheckBuyButton();
    }

    /// <summary>Whoever can't pay all of it can't buy.</summary>
    public void CheckBuyButton()
    {
        var canPay = true;
        for (var i = 0; i < totals.Length; i++)
        {
            var currency = (CurrencyPanel.CurrencyEnum)i;
            var total = customizeShopPrefabList.Where(row => row.currencyEnum == currency).Sum(static row => row.price);
            totals[i].SceneObject.SetActive(total > 0);
            canPay &= totals[i].Show(new() { CurrencyID = currency.ToString(), CurrencyValue = total });
        }
        buyButton.SceneObject.SetActive(customizeShopPrefabList.Count > 0);
        (buyButton.Interactable, buyButton.GetComponent<CanvasGroup>()!.Opacity) = (canPay, canPay ? 1f : 0.5f);
    }

    /// <summary>What the player's car has for good.</summary>
    public static string StoredPart(string category) =>
        TitleDataManager.Instance.Alive() is { } save && CarLook.Of(category) is { } look ? save.StoredItem(look) : "";
}
