using Nimbo;

namespace ZarnStudios;

public sealed partial class CustomizationManager
{
    /// <summary>One camera for each category.</summary>
    public CustomizeCategoryCamera[] categoryCameras = [];

    /// <summary>The shop's items for the chosen car in the open category.</summary>
    [Runtime]
    public List<NimboItem> categoryItems = [];

    /// <summary>The items of the open category that the player owns.</summary>
    [Runtime]
    public List<NimboInventoryItem> categoryInventoryItems = [];

    /// <summary>Finds a car of a match by its network id. Set by the match system.</summary>
    public static Func<uint, CarProperties?>? FindNetworkedCar;

    /// <summary>Applies one item after another. Creating a part may take a while, and the last choice must win.</summary>
    readonly TurnQueue applications = new();

    /// <summary>Whether an item is being applied to a car.</summary>
    public bool _isCustomizing => applications.Count > 0;

    public Task WhenApplied() => Delay.Until(() => !_isCustomizing, 10f, this);

    /// <summary>Applies stored items like newly chosen ones, but keeps what the player is trying on.</summary>
    void HearStoredLooks()
    {
        foreach (var look in CarLook.All)
            Hear(look.Saved, (car, match, net) =>
            {
                var triedOn = net == 0 ? CustomizePanel.Instance.Alive()?.TriedOn(car, look.Category) : null;
                Events.UILobby.CustomizeItemButtonClicked.Call(triedOn ?? TitleDataManager.Instance!.StoredItem(look), car, match, net);
            });
    }

    async void CustomizeItemButtonClicked(string itemID, string carItemID, Guid matchID, uint netID)
    {
        try
        {
            await applications.Run(() => Apply(itemID, carItemID, netID));
        }
        catch (Exception e)
        {
            Log.Exception(e, this);
        }
    }

    static async Task Apply(string itemID, string carItemID, uint netID)
    {
        if (NimboAllItemsModule.GetFromCache(itemID) is not { } item)
        {
            Log.Warning($"The catalog has no \"{itemID}\" to put on {carItemID}.");
            return;
        }
        if (!itemID.EndsWith("_" + carItemID, StringComparison.Ordinal) || CarsOf(carItemID, netID).Count == 0)
            return;
        if (!CarProperties.IsStock(itemID))
            await CarPartTemplates.Prepare(itemID);
        foreach (var car in CarsOf(carItemID, netID))
            car.Apply(item);
    }

    /// <summary>Looks are saved for each model, so a player who owns a car twice sees them on both.</summary>
    internal static List<CarProperties> CarsOf(string carItemID, uint netID)
    {
        if (netID != 0)
            return FindNetworkedCar?.Invoke(netID) is { } one ? [one] : [];
        return CarManager.Instance.Alive()?._carPropertiesList.FindAll(car => car && car._carData.itemID == carItemID) ?? [];
    }

    // ---- The shop ----

    async void CustomizeCatalogButtonClicked(string category)
    {
        ShowCategory(category);
        categoryItems = NimboAllItemsModule.AllItems.FindAll(item =>
            item.Category == category && item.ItemID.EndsWith("_" + CarManager.ChosenCarId)
        );
        var owned = await this.Ask<NimboGetInventoryResult>(done => NimboInventoryModule.GetInventoryByCategory(category, done));
        // If the call fails, use the inventory known so far: the shop has to open.
        categoryInventoryItems = owned.IsSuccess ? owned.AllItems : allInventoryItems.FindAll(item => item.Category == category);
        Events.UILobby.CustomizeCatalogChanged.Call(categoryItems);
    }

    /// <summary>Called when the player leaves a category. Restores the stored looks, which removes items that were only tried on.</summary>
    void BackToCustomize()
    {
        HideAllCamera();
        if (CarManager.ChosenCarId is { } car)
            Events.Common.GetAllCustomizeData.Call(car, OwnGarage, 0);
    }

    public void HideAllCamera() => ShowCategory("");

    void ShowCategory(string category)
    {
        var target = GarageSpawnManager.Instance.Alive() is { } garage ? garage.PlaceOf(garage.tmpIndex).Transform : null;
        foreach (var one in categoryCameras)
        {
            if (!one)
                continue;
            one.Camera.Follow = one.Camera.LookAt = target;
            one.SceneObject.SetActive(one.Category == category);
        }
    }

    /// <summary>Car that was bought last, and the task that saves its stock items and upgrade levels.</summary>
    [Runtime]
    (string Car, Task Done) stockSave = ("", Task.CompletedTask);

    /// <summary>Saves a car's stock items as soon as it's paid for, so that they exist even if the player quits now.</summary>
    public void SaveNewCarItems(string itemID) => stockSave = (itemID, SaveStockItems(itemID));

    public bool HasStockItems(string itemID) => stockSave.Car == itemID;

    async Task SaveStockItems(string itemID)
    {
        Events.Analytics.BuyedCar.Call(itemID);
        if (TitleDataManager.Instance.Alive() is { } save)
        {
            // The player may have bought and upgraded the same car on another device.
            if (await save.ReadStoredKeys() is { } stored)
                SaveMissingLooks(stored, itemID);
            await save.WhenCompleted(this);
        }
        await this.Ask<NimboGrantItemsResult>(done => NimboAllItemsModule.GrantItems(CarLook.FirstItemsOf(itemID), done));
    }

    /// <summary>Resets the game, which then starts with the new car. Called once the player has seen the purchase.</summary>
    public async void BuyedNewCar(string ItemID)
    {
        // A car that was won has no stock items yet. The garage adds them later, but only those that are missing, because the player may
        // already own the same model and have upgraded it.
        if (HasStockItems(ItemID))
            await stockSave.Done;
        if (ResetManager.Instance)
            ResetManager.Instance.Reset();
    }
}
