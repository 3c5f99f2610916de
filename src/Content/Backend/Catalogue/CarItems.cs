using Nimbo;

namespace ZarnContent;

/// <summary>The cars for sale. Their figures are those of their designs, so that the showroom promises what the road keeps.</summary>
static class CarItems
{
    const string First = "car16";

    /// <summary>The second car of every player: cheap enough for the first three races.</summary>
    const string Second = "car2";

    /// <summary>Not for cash.</summary>
    const string Dream = "car42";
    const uint DreamGems = 60;

    /// <summary>Part of its price that a car brings back.</summary>
    const float SellPart = 0.4f;

    /// <summary>Beginners meet a cheap one, their own and their next; the others follow by price.</summary>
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
                    sellPrice = (int)CarTier.Rounded(CashOf(car) * SellPart),
                }
            );
        });

    /// <summary>All of that car's class that are sold for cash, itself first.</summary>
    public static string[] OfClass(string id)
    {
        var tier = Cars.First(car => car.Id == id).Tier;
        return [id, .. Cars.Where(car => car.Tier == tier && car.Id != id && car.Id != Dream).Select(static car => car.Id)];
    }

    public static uint CashOf(string id) => CashOf(Cars.First(car => car.Id == id));

    static List<CarFigures> Sort(List<CarFigures> cars)
    {
        var byPrice = cars.OrderBy(car => car.Rating).ToList();
        var second = byPrice.Find(car => car.Id == Second)!;
        var first = byPrice.Find(car => car.Id == First)!;
        byPrice.RemoveAll(car => car == first || car == second);
        byPrice.InsertRange(1, [first, second]);
        return byPrice;
    }

    static Dictionary<string, uint> PricesOf(CarFigures car) =>
        car.Id == Dream ? new() { ["UQ"] = DreamGems } : new() { ["CR"] = CashOf(car) };

    static uint CashOf(CarFigures car) => CarTier.PriceOf(car.Rating);
}
