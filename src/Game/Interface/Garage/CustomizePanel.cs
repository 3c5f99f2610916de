using Nimbo;
using Nimbo.UI;

namespace ZarnStudios;

/// <summary>
/// The paint shop, where the player tries paints, rims and body parts on a car. Items not owned yet go into a cart, at most one of each
/// kind. Leaving the page removes them from the car.
/// </summary>
public sealed partial class CustomizePanel : UISubPanel, ILobbyPage
{
    public static CustomizePanel? Instance;

    [Authored]
    public CustomizeParentPrefab[] categories = [];

    [Authored]
    public ScrollView parts = null!;

    [Authored]
    public RectTransform customizePrefabRoot = null!;

    [Authored]
    public RectTransform customizeShopPrefabRoot = null!;

    [Authored]
    public Button buyButton = null!;

    /// <summary>The cart's totals, one for each currency.</summary>
    [Authored]
    public PriceTag[] totals = [];

    [Runtime]
    public List<CustomizePrefab> customizePrefabList = [];

    /// <summary>The cart, in the order in which items were added.</summary>
    [Runtime]
    public List<CustomizeShopPrefab> customizeShopPrefabList = [];

    protected override void OnCreated()
    {
        Instance = this;
        base.OnCreated();
        Hide();
        Game.Current.NamedValues.Offer("cart", this, () => customizeShopPrefabList.Count);
    }

    protected override void OnEnabled()
    {
        Hear(Events.UILobby.CustomizeCatalogChanged, CustomizeCatalogChanged);
        Hear(Events.UILobby.BackToCustomize, () => RemoveFromCart(static _ => true));
        Hear(Events.Common.RemoveItem, RemoveItem);
        HearStoredLooks();
        Hear(NimboModule.Get<NimboCurrencyModule>().OnCurrencyUpdated, _ => CheckBuyButton());
        Hear(NimboModule.Get<NimboInventoryModule>().OnItemAdded, item =>
        {
            if (customizeShopPrefabList.Find(row => row.itemID == item.ItemID) is { } row)
                KeepOnCar(row);
        });
        Hear(buyButton.OnClick, static () => Events.Common.PopupPanelShowed.Call(PopupPanel.PopUpEnum.customize));
        CheckBuyButton();
    }

    public void Init() => Open(CarLook.BodyColor.Category);

    /// <summary>Reopens the current category after a purchase.</summary>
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
        foreach (var row in customizeShopPrefabList.FindAll(row => owned.Contains(row.itemID)))
            KeepOnCar(row);
        foreach (var item in items)
        {
            var row = CustomizePrefab.Add(customizePrefabRoot);
            row.Show(item, owned.Contains(item.ItemID));
            customizePrefabList.Add(row);
        }
        if (items.Count > 0)
            MarkCurrent(items[0].Category);
        new PopupViewer().HideLoadingPopup();
    }

    /// <summary>Marks the item that the car wears: the one in the cart, or else the stored one.</summary>
    void MarkCurrent(string category) =>
        Mark(customizeShopPrefabList.Find(row => row.categoryName == category)?.itemID ?? StoredPart(category));

    /// <summary>A category may open before the part that was just bought is saved, so the mark follows the save.</summary>
    void HearStoredLooks()
    {
        foreach (var look in CarLook.All)
            Hear(look.Saved, (car, _, net) =>
            {
                if (
                    net == 0
                    && car == CarManager.ChosenCarId
                    && customizePrefabList is [var first, ..]
                    && first.Item.Category == look.Category
                )
                    MarkCurrent(look.Category);
            });
    }

    void Mark(string itemID)
    {
        foreach (var row in customizePrefabList)
            row.SetSelected(row.Item.ItemID == itemID);
    }

    /// <summary>Shows the item on the car. An item that the player owns is also saved, and any other goes into the cart.</summary>
    public void Choose(CustomizePrefab row)
    {
        if (CarManager.ChosenCarId is not { } car)
            return;
        var item = row.Item;
        Mark(item.ItemID);
        RemoveFromCart(one => one.categoryName == item.Category);
        Events.UILobby.CustomizeItemButtonClicked.Call(item.ItemID, car, Guid.Empty, 0);
        if (row._owned)
            PopupPanel.Store(item.Category, car, item.ItemID);
        else if (item.Prices is { Count: > 0 })
            customizeShopPrefabList.Add(CustomizeShopPrefab.Add(customizeShopPrefabRoot, item));
        CheckBuyButton();
    }

    // ---- The cart ----

    /// <summary>Returns the item of this category that is in the cart for this car, or null.</summary>
    public string? TriedOn(string car, string category) =>
        customizeShopPrefabList
            .Find(row => row.categoryName == category && row.itemID.EndsWith("_" + car, StringComparison.Ordinal))
            ?.itemID;

    /// <summary>Removes an item from the cart, and puts the stored one back on the car.</summary>
    void RemoveItem(string itemID)
    {
        if (customizeShopPrefabList.Find(row => row.itemID == itemID) is not { } row || CarManager.ChosenCarId is not { } car)
            return;
        var stored = StoredPart(row.categoryName);
        RemoveFromCart(one => one == row);
        Events.UILobby.CustomizeItemButtonClicked.Call(stored, car, Guid.Empty, 0);
        if (customizePrefabList.Exists(one => one.Item.ItemID == stored))
            Mark(stored);
    }

    /// <summary>Moves an item from the cart to the car for good, once the player owns it.</summary>
    public void KeepOnCar(CustomizeShopPrefab row)
    {
        if (!customizeShopPrefabList.Contains(row))
            return;
        RemoveFromCart(one => one == row);
        customizePrefabList.Find(one => one.Item.ItemID == row.itemID)?.SetLocked(owned: true);
        if (CarManager.ChosenCarId is { } car)
            PopupPanel.Store(row.categoryName, car, row.itemID);
    }

    public void RemoveFromCart(Predicate<CustomizeShopPrefab> match)
    {
        foreach (var row in customizeShopPrefabList.FindAll(match))
            Destroy(row.SceneObject);
        customizeShopPrefabList.RemoveAll(match);
        CheckBuyButton();
    }

    /// <summary>Updates the totals, and disables the button if the player can't afford everything.</summary>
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

    /// <summary>Returns the item that is stored for the player's car.</summary>
    public static string StoredPart(string category) =>
        TitleDataManager.Instance.Alive() is { } save && CarLook.Of(category) is { } look ? save.StoredItem(look) : "";
}
