using Nimbo;

namespace ZarnStudios;

/// <summary>What a car of the catalogue can do with its parts at given levels.</summary>
public readonly record struct UpgradedFigures(int Power, int Torque, int Handling, int Nitro, int Rating)
{
    static NimboItemsModule Items => NimboModule.Get<NimboItemsModule>();

    /// <param name="levels">In the order of <see cref="UpgradePart.All"/>. Null: as the car is sold.</param>
    /// <returns>Null when the catalogue has no such car.</returns>
    public static UpgradedFigures? Of(string carItemID, int[]? levels = null)
    {
        if (Items.GetFromCache(carItemID)?.GetCustomData<Nimbo.CarData>() is not { } car) return null;
        var (power, torque, handling, nitro, rating) = ((float)car.power, (float)car.acce, (float)car.handling, (float)car.nitro, car.ppBase);
        for (var i = 0; i < levels?.Length; i++)
        {
            var part = UpgradePart.All[i];
            rating += part.Points * levels[i];
            if (Items.GetFromCache(part.ItemOf(levels[i], carItemID))?.GetCustomData<UpgradeData>() is not { } gives) continue;
            (power, torque, handling, nitro) =
                (power * gives.powerMP, torque * gives.acceMP, handling * gives.handlingMP, nitro * gives.nitroMP);
        }
        return new((int)power, (int)torque, (int)handling, (int)nitro, rating);
    }
}
