using System.Numerics;

namespace ZarnWorld;

/// <summary>What one steers by. It always stands, so that one sees it from everywhere; what is small around it comes with the
/// cells.</summary>
static class Landmarks
{
    /// <param name="Up">Above the streets' level, metres.</param>
    readonly record struct Mark(Func<SceneryModel> Model, Vector2 Place, float Heading, float Up = 0f, float Scale = 1f);

    static readonly Lazy<Mark[]> marks = new(() => [.. Marks()]);

    static IEnumerable<Mark> Marks()
    {
        var (church, market, lookout, port, works) = (CitySite.Church, CitySite.Market, CitySite.Lookout, CitySite.Port, CitySite.Gasworks);
        yield return new(static () => OldStones.Church, church.At(0f, -8f), church.Heading, Scale: 1.25f);
        yield return new(static () => OldStones.Fountain, market.At(0f, 0f), market.Heading);
        yield return new(static () => OldStones.Castle, lookout.At(0f, 12f), lookout.Heading);
        foreach (var right in (float[])[-100f, -34f, 34f, 100f])
            yield return new(static () => QuarryThings.Crane, port.At(right, -46f), port.Heading + 90f, Scale: 1.15f);
        yield return new(static () => Harbour.Freighter, OffShore(3.2f, 34f), port.Heading + 90f, CityLand.Sea - CityLand.Quay);
        yield return new(static () => Harbour.Freighter, OffShore(0.6f, 120f), 60f, CityLand.Sea - CityLand.Quay);
        yield return new(static () => Harbour.Lighthouse, OffShore(12.2f, 130f), 0f, CityLand.Sea - CityLand.Quay);
        foreach (var (column, away) in ((float, float)[])[(8f, 60f), (9.3f, 90f), (11f, 50f), (14f, 150f), (17f, 100f)])
            yield return new(static () => Harbour.Boats[0], OffShore(column, away), column * 70f, CityLand.Sea - CityLand.Quay);
        yield return new(static () => Mills.GasHolder, works.At(-70f, 18f), works.Heading);
        yield return new(static () => Mills.GasHolder, works.At(-28f, 24f), works.Heading);
        foreach (var right in (float[])[30f, 62f, 94f]) yield return new(static () => Mills.Chimney, works.At(right, 30f), works.Heading,
            Scale: 1.3f);
    }

    static Vector2 OffShore(float column, float metres) => CityMap.Corner(column, 0f) - new Vector2(0f, metres);

    public static void Build(Transform root)
    {
        foreach (var mark in marks.Value)
            mark.Model().Place(root, new(mark.Place.X, LevelAt(mark.Place) + mark.Up, mark.Place.Y), mark.Heading, mark.Scale);
        var wheel = CitySite.BigWheel;
        Funfair.PlaceBigWheel(root, wheel.Ground, wheel.Heading);
        var (valley, top) = (CityMap.Corner(12.5f, 8.5f), CitySite.Lookout.At(-30f, -40f));
        Ropeway.Build(root, [.. Enumerable.Range(0, 8).Select(i => OnGround(Vector2.Lerp(valley, top, i / 7f)))]);
        Pier.Build(root);
        var park = new SceneObject("Car park", root).Transform;
        ParkingHouse.Build(park);
        park.SetPositionAndRotation(CitySite.CarPark.Ground + 0.02f * Vector3.UnitY, Rotations.FromEuler(0f, CitySite.CarPark.Heading, 0f));
    }

    /// <summary>At sea, that of the quays.</summary>
    static float LevelAt(Vector2 place) => CityMap.OffShore(place) > 0f ? CityLand.Quay : CityLand.Level(place);
    static Vector3 OnGround(Vector2 place) => new(place.X, CityLand.Level(place), place.Y);

    /// <summary>Keeps their ground free.</summary>
    public static void Reserve(CityPlan plan)
    {
        foreach (var mark in marks.Value) plan.Reserve(mark.Model().Solid, mark.Place, mark.Heading);
        plan.Reserve(PoliceStation.Solid, CitySite.PoliceOffice.Middle, CitySite.PoliceOffice.Heading);
        plan.Reserve(Bank.Solid, CitySite.Bank.Middle, CitySite.Bank.Heading);
    }

    /// <summary>Small things around them.</summary>
    public static void Furnish(CityPlan plan, CityBlock block)
    {
        if (block.Site is { } site) SiteFurnishing.Furnish(plan, block, site);
    }
}
