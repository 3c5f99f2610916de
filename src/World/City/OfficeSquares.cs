using System.Numerics;
using static ZarnWorld.SiteFurnishing;

namespace ZarnWorld;

/// <summary>
/// The squares in front of the bank and the police station. The way from their doors to the street stays free for a waiting car, and for
/// anybody in a hurry.
/// </summary>
static class OfficeSquares
{
    /// <summary>Whether a place must stay free. This includes the sidewalk in front, where nothing may hide the doors.</summary>
    public static bool KeepsFree(Vector2 position)
    {
        const float half = 6f;
        const float front = -70f;
        const float back = -18f;
        return IsBefore(CitySite.Bank) || IsBefore(CitySite.PoliceOffice);

        bool IsBefore(CitySite site)
        {
            var (from, ahead) = (position - site.Middle, site.At(0f, 1f) - site.Middle);
            return Vector2.Dot(from, ahead) is > front and < back && MathF.Abs(Vector2.Dot(from, StreetNet.LeftOf(ahead))) < half;
        }
    }

    /// <summary>
    /// Furnishes the bank's square: a column among flowers on the left, a fountain among cafés on the right, and trees leading to the door
    /// between them.
    /// </summary>
    public static void Bank(CityPlan plan, CitySite site)
    {
        const float column = -25f;
        const float cafes = 30f;
        const float middle = -37f;
        Row(plan, site, [Skyscrapers.All[2], Skyscrapers.All[7]], -90f, 42f, 40f, 10f);
        Row(plan, site, [Skyscrapers.All[4], Skyscrapers.All[0]], 90f, 42f, 40f, 10f);
        LeadToBank(plan, site);
        PlantColumn(plan, site, column, middle);
        FurnishCafes(plan, site, cafes, middle - 1f);
        Put(plan, site, SidewalkProps.Kiosk, 15f, -51f, 20f);
        foreach (var (right, back, turn) in ((float, float, float)[])[(30f, -24f, 20f), (-20f, -20f, 150f), (-33f, -31f, 250f)])
            Put(plan, site, Crowd.Groups[(int)turn / 10 % 3], right, back, turn);
    }

    static void LeadToBank(CityPlan plan, CitySite site)
    {
        const float aside = 9.6f;
        const float flags = 11.5f;
        foreach (var side in (float[])[-1f, 1f])
        {
            foreach (var back in (float[])[-54f, -46f, -38f])
            {
                // Keep the view of the door from the left clear.
                if (side < 0f && back > -40f)
                    continue;
                Put(plan, site, Trees.Broadleaves[(int)-back % 4], side * aside, back, back * 7f, 0.55f);
                Put(plan, site, StreetFurniture.Planter, side * aside, back + 4f, 90f);
            }
            for (var i = 0; i < 3; i++)
                Put(plan, site, Raceway.Flags[(i * 2 + 1) % 5], side * (flags + 3f * i), -18.5f);
        }
        foreach (var back in (float[])[-24f, -42f])
        {
            Put(plan, site, RoadsideProps.Lamp, -10.5f, back);
            Put(plan, site, RoadsideProps.Lamp, 19.5f, back, 180f);
        }
    }

    static void PlantColumn(CityPlan plan, CitySite site, float right, float back)
    {
        const int seats = 8;
        const float toSeats = 8.5f;
        Put(plan, site, HistoricBuildings.Victory, right, back);
        Put(plan, site, Greens.Round, right, back);
        for (var i = 0; i < seats; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / seats);
            Put(
                plan,
                site,
                i % 2 == 0 ? StreetFurniture.Bench : StreetFurniture.Planter,
                right + sin * toSeats,
                back + cos * toSeats,
                i * 360f / seats + 180f
            );
        }
        // Flower beds between hedges at the corners.
        foreach (var bed in (float[])[-11f, 11f])
        foreach (var end in (float[])[-13f, 13f])
        {
            foreach (var side in (float[])[-1f, 1f])
                Put(plan, site, Undergrowth.Hedge, right + bed, back + end + side * 1.6f);
            foreach (var along in (float[])[-1.4f, 1.4f])
                Put(plan, site, StreetFurniture.Planter, right + bed + along, back + end);
        }
        for (var i = 0; i < 6; i++)
            Put(plan, site, Trees.Broadleaves[(i + 1) % 4], right - 15f, -52f + i * 8.5f, i * 90f, 0.62f);
    }

    static void FurnishCafes(CityPlan plan, CitySite site, float right, float back)
    {
        const int tables = 6;
        const float toTables = 10f;
        Put(plan, site, Greens.Round, right, back, scale: 0.95f);
        Put(plan, site, HistoricBuildings.Fountain, right, back, scale: 0.62f);
        for (var i = 0; i < tables; i++)
        {
            var (away, along) = MathF.SinCos(i * MathF.Tau / tables + 0.5f);
            Put(plan, site, StreetFurniture.Cafes[i % 4], right + away * toTables, back + along * toTables, i * 35f);
            Put(plan, site, Trees.Broadleaves[i % 4], right + (i % 2 == 0 ? -9f : 8f), -50f + i / 2 * 13f, i * 70f, 0.7f);
        }
    }

    /// <summary>Furnishes the police station's site: the staff's cars on the left, a small garden on the right.</summary>
    public static void Police(CityPlan plan, CitySite site)
    {
        for (var i = 0; i < 6; i++)
            if (i != 3)
                Put(plan, site, ParkedCars.Models[1], -14f + i * 5.6f, 32f, 180f);
        foreach (var right in (float[])[-24f, 30f])
            for (var i = 0; i < 5; i++)
                Put(plan, site, Undergrowth.Hedge, right, 18f + i * 6f, 90f);
        for (var i = 0; i < 2; i++)
            Put(plan, site, Raceway.Flags[1 + i * 2], -9f - i * 3f, -19f);
        foreach (var side in (float[])[-1f, 1f])
        {
            Put(plan, site, StreetFurniture.Planter, side * 5f, -17f);
            Put(plan, site, RoadsideProps.Lamp, side * 12f, -22f, side > 0f ? 180f : 0f);
            for (var i = 0; i < 4; i++)
                Put(plan, site, Trees.Broadleaves[i], side * 44f, -44f + i * 28f, i * 50f, 0.8f);
            // Trees, lamps, and planters give the square a scale, and show the way to the door.
            for (var i = 1; i < 5; i++)
            {
                var (right, back, isTree) = (1f + side * 9.5f, -56f + i * 8f, i % 2 == 0);
                if (isTree)
                    Put(plan, site, Trees.Broadleaves[i % 4], right, back, i * 70f, 0.62f);
                else
                    Put(plan, site, RoadsideProps.Lamp, right, back, side > 0f ? 180f : 0f);
                Put(plan, site, isTree ? StreetFurniture.Planter : StreetFurniture.Bench, right, back + 4f, side * 90f);
            }
        }
        foreach (var back in (int[])[-50, -30])
            ParkPoliceCars(plan, site, back);
        PlantPoliceGarden(plan, site, 33f, -39f);
    }

    static void ParkPoliceCars(CityPlan plan, CitySite site, int back)
    {
        const float first = -40f;
        const float bay = 3.1f;
        // The two rows stand tail to tail, each facing its hedge.
        var isFront = back < -40;
        for (var i = 0; i < 9; i++)
            if ((i * 5 + back) % 4 != 0)
                Put(plan, site, ParkedCars.Models[(i * 3 + 20) % ParkedCars.Models.Length], first + i * bay, back, isFront ? 180f : 0f);
        for (var i = 0; i < 6; i++)
            Put(plan, site, Undergrowth.Hedge, first + 1f + i * 4.1f, back + (isFront ? -4f : 4f));
    }

    static void PlantPoliceGarden(CityPlan plan, CitySite site, float right, float back)
    {
        foreach (var side in (float[])[-8f, 8f])
            Put(plan, site, Greens.Lawn, right + side, back);
        Put(plan, site, Greens.Round, right, back);
        Put(plan, site, HistoricBuildings.Victory, right, back, scale: 0.7f);
        for (var i = 0; i < 9; i++)
        {
            if (i == 4)
                continue; // The column stands there.
            var (plant, beside) =
                i % 2 == 0
                    ? (Trees.Broadleaves[i % 4], StreetFurniture.Planter)
                    : (Undergrowth.Bushes[i % Undergrowth.Bushes.Length], StreetFurniture.Bench);
            var (at, behind) = (right - 11f + i % 3 * 9f, back - 11f + i / 3 * 11f);
            Put(plan, site, plant, at, behind, i * 70f, 0.7f);
            Put(plan, site, beside, at + 4.5f, behind, i % 3 * 90f);
        }
    }
}
