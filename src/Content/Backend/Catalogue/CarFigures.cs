using Rigwork.Base;

namespace ZarnContent;

/// <summary>A car in numbers: power in hp, torque in N·m, and what the vehicle makes of the others.</summary>
sealed record CarFigures(string Id, int Power, int Torque, int Handling, int Nitro, int Rating)
{
    /// <summary>The slowest car's lap, and its rating.</summary>
    const float SlowestLap = 106.4f,
        SlowestRating = 1000f;

    /// <summary>Five parts at their last level add 400 points, and make a lap 4 % shorter.</summary>
    const float PointsOfLap = 10000f;

    /// <summary>At 250 a car takes hard turns as well as it can; parts add up to a quarter.</summary>
    const float BestHandling = 250f,
        LeastHandling = 190f;

    /// <summary>A car with a large one pushes harder: <see cref="CarDesign.NitrousBoost"/>.</summary>
    const int SmallBottle = 20,
        Bottle = 40;

    public CarTier Tier => CarTier.Of(Rating);

    public static CarFigures Of(string id)
    {
        var design = CarDesigns.Find(id) ?? throw new InvalidOperationException($"The car \"{id}\" has no design.");
        var engine = ToolkitBehaviour.Settings.Engines.First(one => one.Name == design.Engine);
        var power = design.Power > 0f ? design.Power : engine.power;
        var grip = ToolkitBehaviour.Settings.TireCompounds.First(one => one.Name == design.Tyres).wheelColliderSidewaysFriction.stiffness;
        var rating = SlowestRating + PointsOfLap * MathF.Log(SlowestLap / CarLaps.Of(id));
        return new(
            id,
            (int)power,
            (int)(design.Torque > 0f ? design.Torque : engine.torque),
            HandlingOf(design, grip),
            design.HasNitrous ? Bottle : SmallBottle,
            (int)rating
        );
    }

    /// <summary>Grip helps, a high body doesn't.</summary>
    static int HandlingOf(CarDesign design, float grip) =>
        (int)Math.Clamp(BestHandling * (0.55f + 0.3f * grip - 0.2f * (design.WeightHeight - 0.5f)), LeastHandling, BestHandling);
}
