using Nimbo;
using Nimbo.UI;

namespace ZarnStudios;

public sealed partial class CarManager
{
    /// <summary>Number of the newest load: an older one ends as soon as it notices.</summary>
    [Runtime]
    int load;

    /// <summary>Puts the player's cars into the garage. The cover that it shows is taken away by who knows when all is ready.</summary>
    public async void LoadGarage()
    {
        var own = ++load;
        PrepareAnew();
        if (!PlayFabClientAPI.IsClientLoggedIn())
            return; // The garage was opened by itself, to look at it.
        new PopupViewer().ShowLoadingPopup();
        var owned = await this.Insist<NimboGetInventoryResult>(done => NimboInventory.GetInventoryByCategory(CarsCategory, done));
        if (owned is null || own != load)
            return;

        AllInventoryCarItems = owned.AllItems.FindAll(static item => CarTemplates.OnShow(item.ItemID) is not null);
        Clear();
        foreach (var item in AllInventoryCarItems)
        {
            if (await Park(item, _carPropertiesList.Count) is not { } car)
                return; // The garage is gone.
            if (own != load)
            {
                Destroy(car.SceneObject);
                return;
            }
            _carPropertiesList.Add(car);
        }
        var current = await FindCurrent();
        if (own != load)
            return;
        currentCarProperties = current;
        if (!current)
        {
            Events.UILobby.CurrentCarIdChanged.Call(); // An empty garage opens, too.
            return;
        }
        // Choosing it equips it, and once that is sure everybody hears that it is current.
        Events.UILobby.GarageCarSelected.Call(current.currentCarID);
    }

    void Clear()
    {
        foreach (var car in _carPropertiesList)
            if (car)
                Destroy(car.SceneObject);
        _carPropertiesList.Clear();
        (tmpEquippedInstanceID, carItemEquipped) = ("", false);
    }

    static async Task<CarProperties?> Park(NimboInventoryItem item, int index)
    {
        if (GarageSpawnManager.Instance.Alive() is not { } garage)
            return null;
        if (await garage.SpawnGarageCar(CarTemplates.OnShow(item.ItemID)!, index) is not { } car)
            return null;
        car.Describe(item);
        (car._carData.InstanceID, car.currentCarID) = (item.InstanceID, index);
        car.SceneObject.SetActive(false); // Cars of other pages have the same place.
        return car;
    }

    /// <summary>The equipped one; when that mark was lost, the one he last had, or any.</summary>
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
