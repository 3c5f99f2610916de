using Nimbo;
using Nimbo.UI;

namespace ZarnStudios;

public sealed partial class PopupPanel
{
    /// <summary>
    /// True while a purchase is running: a second tap must not buy twice, and the player can't cancel before the result is known.
    /// </summary>
    [Runtime]
    public bool isBuying { get; private set; }

    static NimboItemsModule Items => NimboModule.Get<NimboItemsModule>();

    async void Buy(Func<Task> purchase)
    {
        if (isBuying)
            return;
        SetBuying(true);
        try
        {
            await purchase();
        }
        finally
        {
            SetBuying(false);
        }
    }

    void SetBuying(bool on)
    {
        isBuying = on;
        confirmButton.Interactable = !on;
        cancelButton.Interactable = !on;
        (on ? Events.UILobby.ShowLoadingDataPanel : Events.UILobby.HideLoadingDataPanel).Call();
    }

    /// <summary>Buys an item with one call to the service, which both charges the player and grants the item, or does neither.</summary>
    Task<NimboPurchaseItemWithCurrencyResult> Purchase(string id, string currency, int price) =>
        this.Ask<NimboPurchaseItemWithCurrencyResult>(done => Items.PurchaseNimboItemWithCurrency(id, currency, price, done));

    async Task BuyCar()
    {
        var id = itemID;
        if (PriceOf(id) is not { } price)
        {
            Refuse("This car isn't for sale.");
            return;
        }
        var answer = await Purchase(id, price.CurrencyID, price.CurrencyValue);
        if (!answer.IsSuccess)
        {
            Refuse(answer.Error!.ForPlayer);
            return;
        }
        if (CustomizationManager.Instance)
            CustomizationManager.Instance.SaveNewCarItems(id);
        if (CarManager.Instance)
            CarManager.Instance.EquipItemShowRoom(id);
        ShowSuccess("Congratulations! You have purchased a new car!");
        if (Items.GetFromCache(id) is { } bought)
            topText.Text = bought.DisplayName;
        if (!ShowRoomManager.Instance)
            return;
        StandAside(true);
        ShowRoomManager.Instance.Celebrate(id);
    }

    /// <summary>Buys each row of the cart separately. Rows that are refused stay in the cart.</summary>
    async Task BuyCart()
    {
        if (CustomizePanel.Instance.Alive() is not { } shop || CarManager.ChosenCarId is not { } carID)
        {
            Refuse("There's nothing to buy.");
            return;
        }
        Phrase? refusal = null;
        foreach (var row in shop.customizeShopPrefabList.ToArray())
        {
            var answer = await Purchase(row.itemID, row.currencyEnum.ToString(), row.price);
            refusal ??= answer.Error?.ForPlayer;
            if (answer.Error is { IsUnanswered: true })
                break; // There's no connection. The other rows would fail, too, each after the same wait.
            if (!answer.IsSuccess)
                continue;
            shop.KeepOnCar(row);
            // Saves run one at a time: wait before storing the next part.
            if (TitleDataManager.Instance)
                await TitleDataManager.Instance.WhenCompleted(this);
            Events.Analytics.Customize.Call(carID, row.itemID);
        }
        if (refusal is not null)
        {
            Refuse(refusal);
            return;
        }
        ShowSuccess("Congratulations! You have purchased a new accessory!");
        if (PrefManager._Instance.Alive() is { } settings && settings.GetTutorialLevel() == TutorialLevel.AfterShowroom)
            _ = Game.Current.Scenes.LoadAsync(0);
    }

    /// <summary>Saves a part as fitted to the car.</summary>
    public static void Store(string category, string carID, string partID) => CarLook.Of(category)?.Save.Call(carID, partID, Guid.Empty, 0);

    static void ReturnToShop()
    {
        Events.UILobby.CurrentCarIdChanged.Call();
        if (CustomizePanel.Instance.Alive() is not { } shop)
            return;
        shop.Hide();
        shop.OpenAgain();
        shop.Show();
    }

    /// <summary>
    /// Returns the first price that the player can afford, or else the first one. Returns null for an item that isn't for sale.
    /// </summary>
    static NimboPrice? PriceOf(string id)
    {
        var prices = Items.GetFromCache(id)?.Prices;
        if (prices is not { Count: > 0 })
            return null;
        var money = NimboModule.Get<NimboCurrencyModule>();
        var (code, amount) = prices.FirstOrDefault(one => money.GetFromCache(one.Key).Value >= one.Value, prices.First());
        return new() { CurrencyID = code, CurrencyValue = (int)amount };
    }

    void ShowPrice(NimboPrice? price)
    {
        priceText.Transform.Parent!.SceneObject.SetActive(price is not null);
        if (price is null)
            return;
        priceIcon.Sprite = NimboScriptable.Get<CurrencyIcons>().GetSprite(price.CurrencyID);
        priceText.Text = price.CurrencyValue.Localized();
    }
}
