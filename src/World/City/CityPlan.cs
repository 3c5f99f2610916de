using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// The whole city as data: its streets, and what stands where, by cells. Map, paths, tests and the game all read it. Made
/// once, on whatever thread asks first.
/// </summary>
public sealed class CityPlan
{
    static readonly Lazy<CityPlan> plan = new(static () => new());
    static readonly Lazy<StreetNet> streets = new(CityStreets.Make);

    readonly Dictionary<(int, int), CityCell> cells = [];
    readonly Footprints taken = new();

    public static CityPlan Get() => plan.Value;
    /// <summary>Known long before the houses are.</summary>
    public static StreetNet Streets => streets.Value;

    public IReadOnlyCollection<CityCell> Cells => cells.Values;

    CityPlan()
    {
        Fronts.Build(this);
    }

    /// <summary>Only where nothing stands yet.</summary>
    internal bool Build(SceneryModel model, Vector2 place, float heading, float gap = 0.1f)
    {
        var solid = model.Solid!.Value;
        if (!taken.Take(place, heading, solid, gap)) return false;
        Put(model, place, heading, isHouse: true);
        return true;
    }

    internal void Put(SceneryModel model, Vector2 place, float heading, float scale = 1f, float up = 0f, bool isHouse = false)
    {
        var foot = new Vector3(place.X, CityLand.Level(place) + up, place.Y);
        var key = CityCell.At(foot);
        if (!cells.TryGetValue(key, out var cell)) cells[key] = cell = new(key.Column, key.Row);
        cell.Things.Add(new(model, foot, heading, scale) { IsHouse = isHouse });
    }
}
