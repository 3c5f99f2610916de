using Nimbo;

namespace ZarnStudios;

/// <summary>Parks the player's cars in the garage hall, the one he drives in the middle.</summary>
public sealed class OwnedCars : Component
{
    const string CarsCategory = "cars";
    /// <summary>From the middle outwards.</summary>
    static readonly int[] PlaceOrder = [2, 1, 3, 0, 4];

    [Authored] public GarageHall Hall = null!;

    /// <summary>Empty before the player owns one.</summary>
    [Runtime] public string Driven { get; private set; } = "";

    protected override void OnStart()
    {
        var owned = NimboModule.Get<NimboInventoryModule>().InventoryCache.Values
            .Where(item => item.Category == CarsCategory && CarModels.Ids.Contains(item.ItemID))
            .OrderByDescending(item => item.Equipped).Take(PlaceOrder.Length).ToList();
        for (var i = 0; i < owned.Count; i++)
            CarModels.Build(owned[i].ItemID).Transform.SetParent(Hall.Places[PlaceOrder[i]], keepWorldPose: false);
        if (owned.Count > 0) Driven = owned[0].ItemID;
    }
}
