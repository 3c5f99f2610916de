using Nimbo;

namespace ZarnContent;

/// <summary>The cars for sale. Their figures follow from their designs, so they drive as the showroom promises.</summary>
static class CarItems
{
    const string FirstCar = "car16";

    /// <summary>The usual second car. The money from the first three races is enough to buy it.</summary>
    const string SecondCar = "car2";

    /// <summary>Sold for gems, not for cash.</summary>
    const string GemCar = "car42";

    const uint GemCarPrice = 60;

    /// <summary>Share of a car's price that the player gets when selling it.</summary>
    const float ResaleShare = 0.4f;

    /// <summary>All cars by rating, except that the player's first car and the usual second one follow right after the cheapest.</summary>
    public static IReadOnlyList<CarFigures> Cars { get; } = Sort([.. CarModels.OwnedIds.Select(CarFigures.Of)]);

    public static IEnumerable<CatalogItem> Make() =>
        Cars.Select(car =>
        {
            var prices = PricesOf(car);
            return CatalogEntry.WithData(
                car.Id,
                CarModels.Data(car.Id).Name,
                "cars",
                CarModels.Data(car.Id).Make,
                prices,
                new Nimbo.CarData
                {
                    IsEquippable = true,
                    level = CarTier.All.ToList().IndexOf(car.Tier) + 1,
                    nitro = car.Nitro,
                    power = car.Power,
                    handling = car.Handling,
                    acce = car.Torque,
                    ppBase = car.Rating,
                    cls = car.Tier.Letter,
                    sellPrice = (int)CarTier.Rounded(CashOf(car) * ResaleShare),
                }
            );
        });

    public static uint CashOf(string id) => CashOf(Cars.First(car => car.Id == id));

    static List<CarFigures> Sort(List<CarFigures> cars)
    {
        var byPrice = cars.OrderBy(car => car.Rating).ToList();
        var second = byPrice.Find(car => car.Id == SecondCar)!;
        var first = byPrice.Find(car => car.Id == FirstCar)!;
        byPrice.RemoveAll(car => car == first || car == second);
        byPrice.InsertRange(1, [first, second]);
        return byPrice;
    }

    static Dictionary<string, uint> PricesOf(CarFigures car) =>
        car.Id == GemCar ? new() { ["UQ"] = GemCarPrice } : new() { ["CR"] = CashOf(car) };

    static uint CashOf(CarFigures car) => CarTier.PriceOf(car.Rating);
}
