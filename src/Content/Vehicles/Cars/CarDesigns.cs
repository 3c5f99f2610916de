using Rigwork.Core;

namespace ZarnContent;

/// <summary>Cars to drive, by id.</summary>
public static class CarDesigns
{
    /// <summary>The one that others are measured against.</summary>
    public static CarDesign Default { get; } = new() { Id = "default", Engine = Engines.Default, Tyres = TireCompounds.Sport };

    /// <summary>Light, front-wheel drive, forgiving: it pushes wide before it slides.</summary>
    public static CarDesign SmallCar { get; } = new()
    {
        Id = "small", Engine = Engines.SmallFour, Drive = Vehicle.Train.FWD, Weight = 1020f, RearWeight = 0.4f, TopSpeed = 185f,
        FrontBrakes = new(0.26f, 2), RearBrakes = new(0.23f, 1), Tyres = TireCompounds.Touring, SteerAngle = 38f, SpringRate = 1.4f, AntiSway = 8000f, Downforce = 10f,
    };

    /// <summary>Heavy and strong, tail happy under throttle.</summary>
    public static CarDesign MuscleCar { get; } = new()
    {
        Id = "muscle", Engine = Engines.V8, Class = Vehicle.CarClass.AmericanMuscle, Weight = 1720f, RearWeight = 0.46f, TopSpeed = 265f, Gears = 6,
        FrontBrakes = new(0.35f, 4), RearBrakes = new(0.33f, 2), Tyres = "Muscle", SpringRate = 1.35f, AntiSway = 9000f, Downforce = 20f, HasNitrous = true,
    };

    /// <summary>All wheels pull, the engine sits behind the driver: it turns in at once and holds on.</summary>
    public static CarDesign SuperCar { get; } = new()
    {
        Id = "super", Engine = Engines.V12, Class = Vehicle.CarClass.Super, Drive = Vehicle.Train.AWD, RearTorque = 0.7f, Weight = 1580f, RearWeight = 0.57f, TopSpeed = 345f, Gears = 7, ShiftTime = 0.1f,
        FrontBrakes = new(0.39f, 6, Vehicle.BrakeModule.BrakeType.CarbonCeramic), RearBrakes = new(0.37f, 4, Vehicle.BrakeModule.BrakeType.CarbonCeramic),
        Tyres = TireCompounds.Performance, SpringRate = 1.9f, SpringTravel = 0.16f, AntiSway = 18000f, Downforce = 120f, HasNitrous = true,
    };

    public static IReadOnlyList<CarDesign> All { get; } = [Default, SmallCar, MuscleCar, SuperCar];

    public static CarDesign? Find(string id) => All.FirstOrDefault(d => d.Id == id);
}
