using Rigwork.Base;

namespace ZarnContent;

/// <summary>Computer drivers with their cars.</summary>
static class Rival
{
    /// <summary>His car tells a driver's level: a beginner's is below this rating, and each so many points are a level more.</summary>
    const int BeginnersRating = 1800,
        PointsOfLevel = 80;

    /// <param name="courage">0 to 1: how much of the race's speed he dares. Without any he needs an eighth longer.</param>
    /// <param name="paint">Index of a body colour.</param>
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
            level = 1 + Math.Max(0, rating - BeginnersRating) / PointsOfLevel,
            // They replace the offsets by which the design tunes the engine, so these are in them.
            power = design.Power > 0f ? (int)(design.Power - engine.power) : 0,
            acce = design.Torque > 0f ? (int)(design.Torque - engine.torque) : 0,
            handling = courage,
            bodyColor = paint,
        };
    }
}
