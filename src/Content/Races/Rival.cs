using Rigwork.Base;

namespace ZarnContent;

/// <summary>Computer drivers with their cars.</summary>
static class Rival
{
    /// <param name="courage">0 to 1: how much of the speed that his car can hold he dares. Half of it takes a fifth longer.</param>
    /// <param name="paint">Index of a body colour.</param>
    public static RacePrefab.VehiclesClass Make(string name, int face, string car, float courage, int paint)
    {
        var design = CarDesigns.Find(car) ?? throw new InvalidOperationException($"The car \"{car}\" has no design.");
        var engine = ToolkitBehaviour.Settings.Engines.First(one => one.Name == design.Engine);
        return new()
        {
            aiName = name,
            aiSpriteID = face,
            otherVehicle = car,
            aiPP = CarFigures.Of(car).Rating.ToString(System.Globalization.CultureInfo.InvariantCulture),
            // They replace the offsets by which the design tunes the engine, so these are in them.
            power = design.Power > 0f ? (int)(design.Power - engine.power) : 0,
            acce = design.Torque > 0f ? (int)(design.Torque - engine.torque) : 0,
            handling = courage,
            bodyColor = paint,
        };
    }
}
