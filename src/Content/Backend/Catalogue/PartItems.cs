using System.Globalization;
using Nimbo;

namespace ZarnContent;

/// <summary>Parts to fit, as many versions as there are models. Number 0 is what the car is sold with.</summary>
static class PartItems
{
    /// <summary>Prices in won races of the car's class, for version 1 and for each one more.</summary>
    static readonly (string Prefix, string Category, CarPart Part, string Name, float Price, float Step)[] Kinds =
    [
        ("dcl", "decal", CarPart.Decal, "Decal", 0.1f, 0.03f),
        ("rim", "rims", CarPart.Rims, "Rims", 0.25f, 0.08f),
        ("hd", "hood", CarPart.Bonnet, "Bonnet", 0.35f, 0.25f),
        ("skt", "skirts", CarPart.Skirts, "Skirts", 0.25f, 0.2f),
        ("fr_bm", "fr_bm", CarPart.FrontBumper, "Front Bumper", 0.35f, 0.25f),
        ("rr_bm", "rr_bm", CarPart.RearBumper, "Rear Bumper", 0.35f, 0.25f),
        ("rr_wn", "rr_wn", CarPart.RearWing, "Rear Wing", 0.3f, 0.25f),
    ];

    /// <summary>Cards have backgrounds for so many.</summary>
    const int HighestStage = 6;

    public static IEnumerable<string> Categories => Kinds.Select(kind => kind.Category);

    public static IEnumerable<CatalogItem> Make(CarFigures car) =>
        from kind in Kinds
        from version in Enumerable.Range(0, CarParts.VersionsOf(kind.Part))
        let stage = Math.Min(version + 1, HighestStage)
        select CatalogEntry.Wearable($"{kind.Prefix}_{version}_{car.Id}", version == 0 ? $"Factory {kind.Name}"
            : $"{kind.Name} {version}", kind.Category,
            stage.ToString(CultureInfo.InvariantCulture), version == 0 ? 0 : car.Tier.PartOfWin(kind.Price + kind.Step * (version - 1)));
}
