using ZarnEngine;

namespace Nimbo;

/// <summary>Nobody enters the garage without a car to drive: who owns none gets one, whichever way they signed in, and one is always equipped.</summary>
public static class FirstCar
{
    const string CarsCategory = "cars";

    /// <summary>Exactly one of the two runs, later.</summary>
    public static void Ensure(string carID, Action done, Action<NimboError> failed)
    {
        var inventory = NimboModule.Get<NimboInventoryModule>();
        var items = NimboModule.Get<NimboItemsModule>();

        inventory.GetInventoryByCategory(CarsCategory, Step<NimboGetInventoryResult>(owned =>
        {
            if (owned.EquippedItems.Count > 0) done();
            else if (owned.AllItems is [var car, ..]) Equip(car); // An earlier start broke off in between.
            else items.GetNimboItems(new() { ItemType = ItemType.ITEMS }, Step<NimboGetItemsResult>(Grant));
        }));

        void Grant(NimboGetItemsResult catalog)
        {
            if (catalog.Items?.Exists(item => item.ItemID == carID) != true) Fail($"The catalogue has no car \"{carID}\".");
            else items.GrantItems([carID], Step<NimboGrantItemsResult>(Take));
        }

        void Take(NimboGrantItemsResult granted)
        {
            if (granted.GrantedInstances is not [var car, ..]) { Fail("The first car wasn't given."); return; }
            Log.Info($"GrandItemResult   : {car.ItemID}");
            Equip(car);
        }

        void Equip(NimboInventoryItem car) => inventory.EquipItem(car.InstanceID, Step<NimboChangeEquipStateResult>(_ => done()));

        Action<T> Step<T>(Action<T> next) where T : NimboBaseResult => result =>
        {
            if (result.IsSuccess) next(result);
            else failed(result.Error!);
        };

        void Fail(string message) => failed(new() { NimboCode = ErrorCode.ITEM_NOT_FOUND, Message = message });
    }
}
