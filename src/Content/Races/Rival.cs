using Rigwork.Base;

namespace ZarnContent;

/// <summary>Computer drivers with their cars.</summary>
static class Rival
{
    /// <param name="courage">0 to 1: how late he brakes and how much he asks of his tyres.</param>
    /// <param name="extraPower">hp on top of the car's own.</param>
    /// <param name="paint">Index of a body colour.</param>
    public static RacePrefab.VehiclesClass Make(string name, int face, string car, float courage, int paint, int extraPower = 0)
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
            power = (design.Power > 0f ? (int)(design.Power - engine.power) : 0) + extraPower,
            acce = design.Torque > 0f ? (int)(design.Torque - engine.torque) : 0,
            handling = courage,
            bodyColor = paint,
        };
    }
}
