using System.Globalization;
using Nimbo;

namespace ZarnContent;

/// <summary>
/// Shop items for the visible parts of a car, such as rims and bumpers: one item for each version of a part. Version 0 is the factory part.
/// </summary>
static class PartItems
{
    /// <summary>
    /// Kinds of parts, with the price of version 1 and the increase for each further one. The unit is the pay for a win in the car's class.
    /// </summary>
    static readonly (CarLook Look, string Name, float Price, float Step)[] Kinds =
    [
        (CarLook.Decal, "Decal", 0.1f, 0.03f),
        (CarLook.Rims, "Rims", 0.25f, 0.08f),
        (CarLook.Hood, "Hood", 0.35f, 0.25f),
        (CarLook.Skirts, "Skirts", 0.25f, 0.2f),
        (CarLook.FrontBumper, "Front Bumper", 0.35f, 0.25f),
        (CarLook.RearBumper, "Rear Bumper", 0.35f, 0.25f),
        (CarLook.Wings, "Rear Wing", 0.3f, 0.25f),
    ];

    /// <summary>Highest stage for which cards have a background.</summary>
    const int MaxStage = 6;

    public static IEnumerable<CatalogItem> Make(CarFigures car) =>
        from kind in Kinds
        from version in Enumerable.Range(0, CarParts.VersionsOf(kind.Look.Part!.Value))
        let stage = Math.Min(version + 1, MaxStage)
        select CatalogEntry.Wearable(
            kind.Look.ItemOf(version, car.Id),
            version == 0 ? $"Factory {kind.Name}" : $"{kind.Name} {version}",
            kind.Look.Category,
            stage.ToString(CultureInfo.InvariantCulture),
            version == 0 ? 0 : car.Tier.ShareOfWin(kind.Price + kind.Step * (version - 1))
        );
}
