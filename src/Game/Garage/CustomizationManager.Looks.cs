using Nimbo;

namespace ZarnStudios;

public sealed partial class CustomizationManager
{
    /// <summary>One for each category.</summary>
    public CustomizeCategoryCamera[] categoryCameras = [];

    /// <summary>What the shop has for the current car in the open category, and what the player owns.</summary>
    [Runtime]
    public List<NimboItem> categoryItems = [];

    [Runtime]
    public List<NimboInventoryItem> categoryInventoryItems = [];

    /// <summary>Finds cars of a match by their number in the network; the match system sets it.</summary>
    public static Func<uint, CarProperties?>? FindNetworkedCar;

    /// <summary>A part may be made in the background first: the next one waits, so that the last choice wins.</summary>
    readonly TurnQueue applications = new();

    /// <summary>Something is being put on a car.</summary>
    public bool _isCustomizing => applications.Count > 0;

    public Task WhenApplied() => Delay.Until(() => !_isCustomizing, 10f, this);

    /// <summary>Stored looks go the same way as those just chosen. What the player tries while they come stays on his car.</summary>
    void HearStoredLooks()
    {
        foreach (var look in CarLook.All)
            Hear(look.Saved, (car, match, net) =>
            {
                var tried = net == 0 ? CustomizePanel.Instance.Alive()?.TriedOn(car, look.Category) : null;
                Events.UILobby.CustomizeItemButtonClicked.Call(tried ?? TitleDataManager.Instance!.StoredItem(look), car, match, net);
            });
    }

    async void CustomizeItemButtonClicked(string itemID, string carItemID, Guid matchID, uint netID)
    {
        try
        {
            await applications.Run(() => PutOn(itemID, carItemID, netID));
        }
        catch (Exception e)
        {
            Log.Exception(e, this);
        }
    }

    static async Task PutOn(string itemID, string carItemID, uint netID)
    {
        if (NimboAllItemsModule.GetFromCache(itemID) is not { } item)
        {
            Log.Warning($"The catalogue has no \"{itemID}\" to put on {carItemID}.");
            return;
        }
        if (!itemID.EndsWith("_" + carItemID, StringComparison.Ordinal) || CarsOf(carItemID, netID).Count == 0)
            return;
        if (!CarProperties.IsStock(itemID))
            await CarPartTemplates.Prepare(itemID);
        foreach (var car in CarsOf(carItemID, netID))
            car.PutOn(item);
    }

    /// <summary>Looks are kept for a kind of car: who has two of it sees them on both.</summary>
    static List<CarProperties> CarsOf(string carItemID, uint netID) =>
        netID != 0
            ? FindNetworkedCar?.Invoke(netID) is { } one
                ? [one]
                : []
            : CarManager.Instance.Alive()?._carPropertiesList.FindAll(car => car && car._carData.itemID == carItemID) ?? [];

    // ---- The shop ----

    async void CustomizeCatalogButtonClicked(string category)
    {
        ShowCategory(category);
        categoryItems = NimboAllItemsModule.AllItems.FindAll(item =>
            item.Category == category && item.ItemID.EndsWith("_" + CarManager.ChosenCarId)
        );
        var owned = await this.Ask<NimboGetInventoryResult>(done => NimboInventoryModule.GetInventoryByCategory(category, done));
        // What is known from before will do: the shop must open.
        categoryInventoryItems = owned.IsSuccess ? owned.AllItems : allInventoryItems.FindAll(item => item.Category == category);
        Events.UILobby.CustomizeCatalogChanged.Call(categoryItems);
    }

    /// <summary>Back from a category: what was only tried on goes, what is stored comes back.</summary>
    void BackToCustomize()
    {
        HideAllCamera();
        if (CarManager.ChosenCarId is { } car)
            Events.Common.GetAllCustomizeData.Call(car, OwnGarage, 0);
    }

    public void HideAllCamera() => ShowCategory("");

    void ShowCategory(string category)
    {
        var place = GarageSpawnManager.Instance.Alive() is { } garage ? garage.PlaceOf(garage.tmpIndex).Transform : null;
        foreach (var one in categoryCameras)
        {
            if (!one)
                continue;
            one.Camera.Follow = one.Camera.LookAt = place;
            one.SceneObject.SetActive(one.Category == category);
        }
    }

    /// <summary>The first looks and parts of the car last bought.</summary>
    [Runtime]
    (string Car, Task Done) furnishing = ("", Task.CompletedTask);

    /// <summary>As soon as a car is paid: whoever quits now finds it whole.</summary>
    public void FurnishNewCar(string itemID) => furnishing = (itemID, Furnish(itemID));

    public bool IsFurnished(string itemID) => furnishing.Car == itemID;

    async Task Furnish(string itemID)
    {
        Events.Common.SaveBuyCarData.Call(itemID, OwnGarage, 0);
        SaveNewLevels(itemID);
        Events.Analytics.BuyedCar.Call(itemID);
        if (TitleDataManager.Instance)
            await TitleDataManager.Instance.WhenCompleted(this);
        await this.Ask<NimboGrantItemsResult>(done => NimboAllItemsModule.GrantItems(CarLook.FirstItemsOf(itemID), done));
    }

    /// <summary>The player has seen that the car is his: the game starts anew with it.</summary>
    public async void BuyedNewCar(string ItemID)
    {
        // A won one gets what it lacks when it comes into the hall: the player may have driven and raised its like for long.
        if (IsFurnished(ItemID))
            await furnishing.Done;
        if (ResetManager.Instance)
            ResetManager.Instance.Reset();
    }
}
