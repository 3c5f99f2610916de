using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Sights that make each stretch of the highway different: the pylons of the bridge over the bay, wind turbines, hamlets, businesses,
/// footbridges, and billboards.
/// </summary>
static class RingSights
{
    /// <summary>Number of ring points from one billboard to the next.</summary>
    const int BetweenBillboards = 5;

    /// <summary>Index of the ring point with the first footbridge.</summary>
    const int FirstFootbridge = 9;

    /// <summary>Number of ring points from one footbridge to the next.</summary>
    const int BetweenFootbridges = 19;

    /// <summary>X coordinates of the bridge's pylons, in meters.</summary>
    static readonly float[] pylons = [-620f, -620f + 2f * BridgePylon.Reach, 180f, 180f + 2f * BridgePylon.Reach];

    /// <summary>Wind farms begin beside the ring points closest to these places.</summary>
    static readonly Vector2[] windFarms = [new(620f, 1150f), new(-420f, 1150f), new(-1320f, 1040f)];

    /// <summary>Positions on the map. The houses of each hamlet line the ring road from its closest point on.</summary>
    static readonly Vector2[] hamlets = [new(1420f, -480f), new(1420f, 60f), new(1420f, 640f), new(1000f, 1150f), new(60f, 1150f)];

    /// <summary>Positions on the map. Each group of businesses lines the ring road from its closest point on.</summary>
    static readonly Vector2[] businesses = [new(-1420f, -520f), new(-1420f, -60f), new(-1420f, 380f), new(-880f, 1150f)];

    /// <summary>Builds the objects that are always loaded. At highway speed, players would notice anything that appears late.</summary>
    public static void Build(Transform root)
    {
        var south = CityRing.Points.Min(static point => point.Y);
        foreach (var x in pylons)
            BridgePylon.Model.Place(root, new(x, CityLand.Level(new(x, south)), south), 90f);
        foreach (var farm in windFarms)
            for (var i = 0; i < 3; i++)
                if (CityRing.Beside(Nearest(farm) + 2 * i, 75f + i % 2 * 55f).Place is var position && RingSides.IsClear(position, 0f))
                    WindTurbine.Place(root, RingSides.On(position), heading: 70f, degreesPerSecond: 46f + 5f * i);
        for (var i = 2; i < CityRing.Points.Count; i += BetweenBillboards)
            if (
                CityRing.Beside(i, i % 3 == 0 ? -20f : 20f) is var (position, heading)
                && RingSides.IsClear(position, 3f)
                && CityPlan.Get().IsFree(position, 9f)
            )
                Billboards.All[i / BetweenBillboards % Billboards.All.Count].Place(root, RingSides.On(position), heading);
        for (var i = FirstFootbridge; i < CityRing.Points.Count; i += BetweenFootbridges)
            if (CityRing.Beside(i, 0f) is var (position, heading) && RingSides.IsClear(CityRing.Beside(i, -16f).Place, 0f))
                (Spans.Boards[i % Spans.Boards.Length] with { MaxDistance = 520f }).Place(root, RingSides.On(position), heading);
    }

    public static bool IsNearFootbridge(int point, int points) =>
        (point - FirstFootbridge + BetweenFootbridges + points) % BetweenFootbridges <= 2 * points;

    /// <summary>Builds the houses, which face the road.</summary>
    public static void BuildHouses(CityPlan plan)
    {
        foreach (var (number, hamlet) in hamlets.Index())
            BuildRow(
                plan,
                hamlet,
                [.. Enumerable.Range(number, 6).Select(static i => Buildings.Houses[i % Buildings.Houses.Length])],
                apart: 0.45f
            );
        foreach (var (number, park) in businesses.Index())
            BuildRow(
                plan,
                park,
                [
                    Buildings.Warehouses[number % Buildings.Warehouses.Length],
                    number % 2 == 0 ? Retail.Market : Factories.Silos,
                    Factories.Office,
                ],
                apart: 1.3f
            );
    }

    /// <param name="apart">Distance between two houses, in ring points.</param>
    static void BuildRow(CityPlan plan, Vector2 near, SceneryModel[] houses, float apart)
    {
        const float toFronts = 24f;
        const float stagger = 5f;
        foreach (var (i, house) in houses.Index())
        {
            var toMiddle = toFronts + house.Solid!.Value.Extents.Z + i * 2 % 3 * stagger;
            var (position, heading) = CityRing.Beside(Nearest(near) + i * apart, toMiddle);
            if (RingSides.IsClear(position, 0f))
                plan.Build(house, position, heading + 90f, up: -CityLand.UnderStreets);
        }
    }

    static int Nearest(Vector2 position) => CityRing.Points.Index().MinBy(point => Vector2.DistanceSquared(point.Item, position)).Index;
}
