using Rigwork.Base;

namespace ZarnContent;

/// <summary>Creates AI rivals with their cars.</summary>
static class Rival
{
    /// <summary>Car rating above which the driver's level starts to rise.</summary>
    const int BaseRating = 1800;

    /// <summary>Car rating points per additional driver level.</summary>
    const int PointsPerLevel = 80;

    /// <param name="courage">How much of the race's speed the driver uses, from 0 for 85% to 1 for all of it.</param>
    /// <param name="paint">Index of a body color.</param>
    public static RacePrefab.VehiclesClass Make(string name, int face, string car, float courage, int paint)
    {
        var design = CarDesigns.Find(car) ?? throw new InvalidOperationException($"The car \"{car}\" has no design.");
        var engine = ToolkitBehaviour.Settings.Engines.First(one => one.Name == design.Engine);
        var rating = CarFigures.Of(car).Rating;
        return new()
        {
            aiName = name,
            aiSpriteID = face,
            otherVehicle = car,
            aiPP = rating.ToString(System.Globalization.CultureInfo.InvariantCulture),
            level = 1 + Math.Max(0, rating - BaseRating) / PointsPerLevel,
            // These values replace the design's own engine offsets, so they must include those.
            power = design.Power > 0f ? (int)(design.Power - engine.power) : 0,
            acce = design.Torque > 0f ? (int)(design.Torque - engine.torque) : 0,
            handling = courage,
            bodyColor = paint,
        };
    }
}
