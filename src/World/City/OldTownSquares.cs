using System.Numerics;
using static ZarnWorld.SiteFurnishing;

namespace ZarnWorld;

/// <summary>The market and the church. Houses stand close around both squares, back to back with those along the streets.</summary>
static class OldTownSquares
{
    /// <summary>Distance from a square's center to the fronts of the houses around it, in meters.</summary>
    const float ToFronts = 32f;

    /// <summary>Distance from a square's center to beyond the streets around it, in meters.</summary>
    const float ToStreets = 70f;

    /// <summary>Distance from the fountain to the gate behind it, in meters.</summary>
    public const float ToMarketGate = 35f;

    /// <summary>
    /// Furnishes the market: rows of stalls around the fountain, and cafés in front of the houses. Cars can drive around the fountain and
    /// out through the gate.
    /// </summary>
    public static void Market(CityPlan plan, CitySite site)
    {
        const float besideGate = 13.6f;
        Row(plan, site, TownHouses.All, -90f, ToFronts, 40f);
        Row(plan, site, TownHouses.All, 90f, ToFronts, 40f);
        foreach (var side in (int[])[-1, 1])
        {
            var right = besideGate;
            foreach (var house in (SceneryModel[])[TownHouses.All[4 + side * 3], TownHouses.All[5 + side], TownHouses.All[0]])
            {
                var solid = house.Solid!.Value;
                plan.Build(house, site.At(side * (right + solid.Extents.X), ToMarketGate + 3f), site.Heading);
                right += solid.Size.X + 0.1f;
            }
            Stalls(plan, site, side);
            for (var i = 0; i < 5; i++)
            {
                Put(plan, site, StreetFurniture.Cafes[(i + side + 1) % 4], side * 28.5f, -34f + i * 14f, 90f + i * 20f);
                if (i % 2 == 0)
                    Put(plan, site, StreetFurniture.Planter, side * 27f, -27f + i * 14f, 90f);
            }
            for (var i = 0; i < 3; i++)
            {
                Put(plan, site, Trees.Broadleaves[(i + side + 1) % 4], side * (10f + i * 9f), -53f, i * 70f, 0.6f);
                if (i < 2)
                    Put(plan, site, StreetFurniture.Bench, side * (14.5f + i * 9f), -53f);
            }
            Put(plan, site, Trees.Broadleaves[2 + side], side * 16f, 27f, side * 40f, 0.8f);
            Put(plan, site, StreetFurniture.Bench, side * 11f, 0f, side * 90f);
            Put(plan, site, Crowd.Groups[1 + side], side * 18f, side * 3f, 25f * side);
        }
        Put(plan, site, StreetFurniture.Column, 7f, -49f);
        Put(plan, site, Crowd.Groups[1], -15f, -28f, 10f);
        KeepOpen(plan, site, 42f, -ToStreets, -42f);
        KeepOpen(plan, site, 8.5f, ToMarketGate + 4f, ToStreets);
    }

    /// <summary>Adds stalls side by side, in rows that face each other. A few are missing.</summary>
    static void Stalls(CityPlan plan, CitySite site, int side)
    {
        const float first = 8f;
        const float apart = MarketStalls.Width + 0.5f;
        var chance = new Random(3 + side);
        foreach (var (row, back) in ((float[])[-43f, -33f, -23f, -13f, 12f, 21f]).Index())
            for (var i = 0; i < 4; i++)
                if (chance.Next(6) > 0)
                    Put(
                        plan,
                        site,
                        MarketStalls.All[chance.Next(MarketStalls.All.Count)],
                        side * (first + i * apart),
                        back + chance.NextSingle(),
                        (row is 1 or 3 ? 180f : 0f) + chance.Next(-4, 5)
                    );
    }

    /// <summary>
    /// Furnishes the churchyard. A path between two lawns leads to the church's door, and the graves lie along the nave, behind hedges.
    /// </summary>
    public static void Church(CityPlan plan, CitySite site)
    {
        const float toLawns = 15f;
        const float forecourt = -33f;
        const float toYard = 17f;
        const float yard = 8f;
        Row(plan, site, TownHouses.All, -90f, ToFronts, 46f);
        Row(plan, site, TownHouses.All, 90f, ToFronts, 46f);
        foreach (var side in (int[])[-1, 1])
        {
            Put(plan, site, Greens.Lawn, side * toLawns, forecourt);
            for (var i = 0; i < 3; i++)
            {
                Put(plan, site, Trees.Broadleaves[(i + side + 1) % 4], side * 11f, forecourt - 9f + i * 9f, i * 70f, 0.7f);
                Put(
                    plan,
                    site,
                    i == 1 ? StreetFurniture.Planter : StreetFurniture.Bench,
                    side * 7.2f,
                    forecourt + (i - 1) * 7f,
                    side * 90f
                );
                Put(plan, site, Undergrowth.Hedge, side * (toLawns - 4f + i * 4f), forecourt - 11.2f);
            }
            Put(plan, site, Undergrowth.Bushes[(side + 1) / 2], side * 19f, forecourt + side * 5f, side * 50f);
            Put(plan, site, StreetFurniture.Cafes[2 + side], side * 28f, forecourt + side * 4f, 80f);

            Put(plan, site, Greens.Lawn, side * toYard, yard);
            for (var i = 0; i < 4; i++)
                Put(plan, site, Greens.Graves, side * (toYard + i % 2 * 0.6f), yard - 7.5f + i * 5f, i % 2 * 180f);
            for (var i = 0; i < 6; i++)
                Put(plan, site, Undergrowth.Hedge, side * (toYard + 6.2f), yard - 10f + i * 4f, 90f);
            foreach (var end in (int[])[-1, 1])
                Put(plan, site, Cypresses.All[(end + 1) / 2], side * (toYard + 4f), yard + end * 10.4f);

            Put(plan, site, Trees.Broadleaves[2 + side], side * 20f, 38f + side * 3f, side * 60f, 1.1f);
            Put(plan, site, StreetFurniture.Bench, side * 20f, 35f + side * 3f);
        }
        Put(plan, site, HistoricBuildings.Fountain, 0f, 38f, scale: 0.6f);
        Put(plan, site, Crowd.Groups[0], -9f, -16f, 20f);
        KeepOpen(plan, site, ToFronts - 1f, -ToStreets, -47f);
        KeepOpen(plan, site, 14f, 47f, ToStreets);
    }

    /// <summary>Keeps houses and walls away from where a square opens to the street.</summary>
    static void KeepOpen(CityPlan plan, CitySite site, float half, float from, float to) =>
        plan.Reserve(Bounds.FromMinMax(new(1f - half, 0f, from + 1f), new(half - 1f, 1f, to - 1f)), site.Middle, site.Heading);
}
