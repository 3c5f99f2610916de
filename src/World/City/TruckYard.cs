using static ZarnWorld.SiteFurnishing;

namespace ZarnWorld;

/// <summary>Loading docks at the back, waiting trucks at the front. The lane between them stays free for 400 meters.</summary>
static class TruckYard
{
    /// <summary>Distance between two rows of parking bays, in meters.</summary>
    const float RowsApart = 44f;

    const float DocksApart = 30f;

    /// <summary>
    /// Position of each dock, in meters to the right of the yard's center. The gap in the middle leaves room for the exit at the back.
    /// </summary>
    public static IEnumerable<float> Docks { get; } =
    [.. Enumerable.Range(0, 12).Select(static i => -165f + i * DocksApart).Where(static right => MathF.Abs(right) >= DocksApart)];

    public static void Furnish(CityPlan plan, CitySite site)
    {
        PlaceDocks(plan, site);
        ParkAlongWay(plan, site);
        ParkForTheNight(plan, site);
        for (var i = 0; i < 9; i++)
            plan.Build(Harbor.Stacks[i % 3], site.At(-176f + i * RowsApart, -48f), site.Heading);
        for (var i = 0; i < 10; i++)
            Put(plan, site, RoadsideProps.Lamp, -180f + i * 40f, -38f, 90f);
        for (var at = -180f; at <= 180f; at += 24f)
            Put(plan, site, YardProps.LaneMark, at, 6f, at < 0f ? 90f : 270f);
        Put(plan, site, YardCrane.Model, 132f, -40f, 90f);
        for (var i = 0; i < 6; i++)
            Put(plan, site, YardProps.Mast, -160f + i * 64f, -29.5f);
        for (var i = 0; i < 26; i++)
            Put(plan, site, TarmacMarks.All[i % TarmacMarks.All.Count], -186f + i * 15f, -16f + i * 11 % 31, i % 2 * 90f);
        // A gas station, and a café for the drivers.
        Put(plan, site, Retail.Canopy, 18f, -25f);
        foreach (var side in (float[])[-1f, 1f])
            Put(plan, site, Retail.Pump, 18f + side * 4f, -25f);
        Put(plan, site, StreetFurniture.Cafes[1], 3f, -35f);
        for (var i = 0; i < 9; i++)
            Put(plan, site, YardProps.Goods[i * 3 % 5], -186f + i * 46f, 34f - i % 2 * 4f, i % 2 * 180f);
    }

    static void PlaceDocks(CityPlan plan, CitySite site)
    {
        const float wall = 24f;
        foreach (var right in Docks)
        {
            plan.Build(Depot.Dock, site.At(right, wall), site.Heading);
            foreach (var gate in (float[])[-2f, 0f, 1f])
                if ((int)(right / DocksApart + gate) % 3 != 0)
                    Put(plan, site, Depot.Trailer, right + gate * Depot.GateSpacing, wall);
        }
    }

    static void ParkAlongWay(CityPlan plan, CitySite site)
    {
        const float rowEnd = -30f;
        for (var row = 1; row <= 3; row++)
        {
            // On the left, where jumping cars need the room, trucks stand parallel to the lane.
            Put(plan, site, Depot.Trucks[row - 1], -row * RowsApart - 18f, rowEnd + 1f, 90f);
            Put(plan, site, YardProps.Bays, row * RowsApart, rowEnd, 180f);
            for (var bay = 0; bay < YardProps.BaysInARow; bay++)
                if ((row * 3 + bay * 2 + 20) % 7 is var kind and < 5)
                    Put(plan, site, kind < 3 ? Depot.Trucks[kind] : Depot.Trailer, InBay(row * RowsApart, bay), rowEnd + 0.6f, 180f);
        }
    }

    /// <summary>Parks trucks between stacks of containers.</summary>
    static void ParkForTheNight(CityPlan plan, CitySite site)
    {
        const float rowEnd = -38f;
        for (var row = 0; row < 8; row++)
        {
            var middle = -154f + row * RowsApart;
            Put(plan, site, YardProps.Bays, middle, rowEnd);
            for (var bay = 0; bay < YardProps.BaysInARow; bay++)
                if ((row * 3 + bay * 2) % 5 is var kind and < 3)
                    Put(plan, site, kind == 0 ? Depot.Trailer : Depot.Trucks[(row + bay) % 3], InBay(middle, bay), rowEnd - 0.6f);
            plan.Build(Harbor.Stacks[(row + 2) % 3], site.At(middle - RowsApart / 2f, -44.9f), site.Heading);
        }
        for (var i = 0; i < 22; i++)
            if (i % 6 != 5)
                Put(plan, site, Trees.Broadleaves[i % 4], -189f + i * 18f, -56.6f, i * 70f, 0.8f);
    }

    static float InBay(float middle, int bay) => middle + (bay - (YardProps.BaysInARow - 1) / 2f) * YardProps.BayWidth;
}
