using Nimbo;
using Nimbo.UI;

namespace ZarnStudios;

public sealed partial class CarManager
{
    /// <summary>Incremented by each load, which makes older loads stop.</summary>
    [Runtime]
    int loadNumber;

    /// <summary>
    /// Loads the player's cars into the garage while the loading page is open. <see cref="CustomizationManager"/> hides that page once the
    /// garage is ready.
    /// </summary>
    public async void LoadGarage()
    {
        var number = ++loadNumber;
        RequestPreparation();
        if (!PlayFabClientAPI.IsClientLoggedIn())
            return; // The garage scene was opened directly, without signing in.
        new PopupViewer().ShowLoadingPopup();
        var owned = await this.Insist<NimboGetInventoryResult>(done => NimboInventory.GetInventoryByCategory(CarsCategory, done));
        if (owned is null || number != loadNumber)
            return;

        AllInventoryCarItems = owned.AllItems.FindAll(static item => CarTemplates.OnShow(item.ItemID) is not null);
        Clear();
        foreach (var item in AllInventoryCarItems)
        {
            if (await SpawnInGarage(item, _carPropertiesList.Count) is not { } car)
                return; // The garage is gone.
            if (number != loadNumber)
            {
                Destroy(car.SceneObject);
                return;
            }
            _carPropertiesList.Add(car);
        }
        var current = await FindCurrent();
        if (number != loadNumber)
            return;
        currentCarProperties = current;
        if (!current)
        {
            Events.UILobby.CurrentCarIdChanged.Call(); // The garage has to open even without cars.
            return;
        }
        // Selecting the car equips it, and then announces it as the current one.
        Events.UILobby.GarageCarSelected.Call(current.currentCarID);
    }

    void Clear()
    {
        foreach (var car in _carPropertiesList)
            if (car)
                Destroy(car.SceneObject);
        _carPropertiesList.Clear();
        tmpEquippedInstanceID = "";
        carItemEquipped = false;
    }

    static async Task<CarProperties?> SpawnInGarage(NimboInventoryItem item, int index)
    {
        if (GarageSpawnManager.Instance.Alive() is not { } garage)
            return null;
        if (await garage.SpawnGarageCar(CarTemplates.OnShow(item.ItemID)!, index) is not { } car)
            return null;
        car.Describe(item);
        car.ShowOwnPlate();
        car._carData.InstanceID = item.InstanceID;
        car.currentCarID = index;
        car.SceneObject.SetActive(false); // Inactive at first, because cars on all pages of the garage share the same parking spaces.
        return car;
    }

    /// <summary>Returns the equipped car. If none is marked as equipped, returns the player's last car, or else the first one.</summary>
    async Task<CarProperties?> FindCurrent()
    {
        var index = AllInventoryCarItems.FindLastIndex(static item => item.Equipped);
        if (index >= 0)
            tmpEquippedInstanceID = AllInventoryCarItems[index].InstanceID;
        else
        {
            var last = TitleDataManager.Instance ? await TitleDataManager.Instance.ReadCurrentCar() : null;
            index = Math.Max(AllInventoryCarItems.FindIndex(item => item.ItemID == last), 0);
        }
        return index < _carPropertiesList.Count ? _carPropertiesList[index].Alive() : null;
    }
}
