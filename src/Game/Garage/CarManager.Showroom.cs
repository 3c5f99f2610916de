using Nimbo;

namespace ZarnStudios;

public sealed partial class CarManager
{
    async void OpenShowRoom()
    {
        loadNumber++;
        _carPropertiesList.Clear();
        var owned = await this.Insist<NimboGetInventoryResult>(done => NimboInventory.GetInventoryByCategory(CarsCategory, done));
        if (owned is null || ShowRoomManager.Instance.Alive() is not { } showroom)
            return;
        AllInventoryCarItems = owned.AllItems;
        tmpEquippedInstanceID = owned.EquippedItems is [.., var equipped] ? equipped.InstanceID : "";
        showroom.Init();
    }

    void ShowRoomCarSelected(string itemID)
    {
        if (AllCarItems.Find(item => item.ItemID == itemID) is { } item)
            Show(item);
    }

    /// <summary>Shows the car that was just bought, now as an owned car.</summary>
    async Task<bool> ShowRoomBuyedCarSelected(string itemID)
    {
        var owned = await this.Insist<NimboGetInventoryResult>(done => NimboInventory.GetInventoryByCategory(CarsCategory, done));
        if (owned is null)
            return false;
        AllInventoryCarItems = owned.AllItems;
        if (AllInventoryCarItems.FindLast(item => item.ItemID == itemID) is not { } bought || Show(bought) is not { } car)
            return false;
        car._carData.InstanceID = bought.InstanceID;
        return true;
    }

    CarProperties? Show(NimboBaseItem item)
    {
        if (ShowRoomManager.Instance.Alive() is not { } showroom || showroom.SpawnShowRoomCar(item) is not { } car)
            return null;
        tmpCurrentCar = tmpCurrentCarProperties = currentCarProperties = car;
        _carPropertiesList = [car];
        RequestPreparation();
        return car;
    }
}
