namespace Nimbo;

/// <summary>
/// Makes sure that a player has a car to drive. Players without one get a first car, however they signed in, and one car is always
/// equipped.
/// </summary>
public static class FirstCar
{
    const string CarsCategory = "cars";

    /// <summary>Returns null once a car is equipped, otherwise an error.</summary>
    public static async Task<NimboError?> Ensure(string carID)
    {
        var inventory = NimboModule.Get<NimboInventoryModule>();
        var owned = await BackendTasks.Call<NimboGetInventoryResult>(done => inventory.GetInventoryByCategory(CarsCategory, done));
        if (!owned.IsSuccess)
            return owned.Error;
        if (owned.EquippedItems.Count > 0)
            return null;

        // A car that isn't equipped is left over from an interrupted start.
        var car = owned.AllItems is [var first, ..] ? first : null;
        if (car is null)
        {
            (car, var error) = await Grant(carID);
            if (car is null)
                return error;
        }
        var equipped = await BackendTasks.Call<NimboChangeEquipStateResult>(done => inventory.EquipItem(car.InstanceID, done));
        return equipped.IsSuccess ? null : equipped.Error;
    }

    static async Task<(NimboInventoryItem? Car, NimboError? Error)> Grant(string carID)
    {
        var items = NimboModule.Get<NimboItemsModule>();
        var catalog = await BackendTasks.Call<NimboGetItemsResult>(done => items.GetNimboItems(new() { ItemType = ItemType.ITEMS }, done));
        if (!catalog.IsSuccess)
            return (null, catalog.Error);
        if (catalog.Items?.Exists(item => item.ItemID == carID) != true)
            return Missing($"The catalog has no car \"{carID}\".");

        var granted = await BackendTasks.Call<NimboGrantItemsResult>(done => items.GrantItems([carID], done));
        if (!granted.IsSuccess)
            return (null, granted.Error);
        if (granted.GrantedInstances is not [var car, ..])
            return Missing("Your first car couldn't be delivered.");
        Log.Info($"GrandItemResult   : {car.ItemID}");
        return (car, null);
    }

    static (NimboInventoryItem?, NimboError) Missing(string message) =>
        (null, new() { NimboCode = ErrorCode.ITEM_NOT_FOUND, Message = message });
}
