using static Rigwork.Base.VehicleEngine;
using static Rigwork.Core.Vehicle;
using static Rigwork.Core.Vehicle.BrakeModule;
using static Rigwork.Core.Vehicle.TransmissionModule;

namespace ZarnWorld;

/// <summary>How each car drives, by its id.</summary>
public static class CarDesigns
{
    /// <summary>The one that others are measured against; it has no looks.</summary>
    public static CarDesign Default { get; } = new() { Id = "default", Engine = Engines.Default, Tyres = TireCompounds.Sport };

    public static IReadOnlyList<CarDesign> All { get; } =
    [
        Default,

        // ---- Small ones: light, forgiving, they push wide before they slide ----
        new()
        {
            Id = "car30", Engine = Engines.SmallFour, Power = 75f, Torque = 106f, Drive = Train.FWD, Weight = 930f, RearWeight = 0.39f,
                WeightHeight = 0.54f, TopSpeed = 165f,
            FrontBrakes = new(0.25f, 2), RearBrakes = new(0.2f, 1), Tyres = TireCompounds.Touring, SteerAngle = 40f, SpringRate = 1.4f,
                AntiSway = 0f, Downforce = 5f,
        },
        new()
        {
            Id = "car2", Engine = Engines.HotFour, Power = 118f, Torque = 170f, Drive = Train.FWD, Weight = 1350f, RearWeight = 0.38f,
                TopSpeed = 205f, Gears = 6,
                ShiftTime = 0.2f, DifferentialLock = 0.6f,
            FrontBrakes = new(0.34f, 4), RearBrakes = new(0.33f, 2), Tyres = TireCompounds.Touring, SpringRate = 1.7f, AntiSway = 7500f,
                Downforce = 25f, HasNitrous = true,
        },
        new()
        {
            Id = "car17", Engine = Engines.SmallFour, EnginePlace = EnginePosition.Rear,
                Power = 32f, Torque = 50f, Weight = 560f, RearWeight = 0.57f, TopSpeed = 112f,
                Gears = 4, ShiftTime = 0.4f,
            FrontBrakes = new(0.2f, 1), RearBrakes = new(0.18f, 1), Tyres = TireCompounds.Economy, SteerAngle = 38f, SpringRate = 1.5f,
                AntiSway = 0f, Downforce = 0f,
        },
        new()
        {
            Id = "car41", Engine = Engines.Electric, Power = 82f, Torque = 165f, Class = CarClass.Electric, Weight = 1080f,
                RearWeight = 0.55f, TopSpeed = 145f, Gears = 1,
            FrontBrakes = new(0.25f, 2), RearBrakes = new(0.22f, 1), Tyres = TireCompounds.Touring, SteerAngle = 45f, SpringRate = 1.5f,
                AntiSway = 0f, Downforce = 5f,
        },

        // ---- For every day ----
        new()
        {
            Id = "car33", Engine = Engines.Four, Drive = Train.FWD, Weight = 1420f, RearWeight = 0.41f, TopSpeed = 215f, Gears = 6,
                Gearbox = GearboxType.Automatic,
            FrontBrakes = new(0.3f, 2), RearBrakes = new(0.28f, 2), Tyres = TireCompounds.Touring, SpringRate = 1.3f, AntiSway = 0f,
                Downforce = 10f,
        },
        new()
        {
            Id = "car12", Engine = Engines.HotFour, Power = 220f, Torque = 350f, Drive = Train.FWD, Weight = 1580f, RearWeight = 0.44f,
                TopSpeed = 230f, Gears = 7, Gearbox = GearboxType.Automatic,
            FrontBrakes = new(0.32f, 2), RearBrakes = new(0.3f, 2), Tyres = TireCompounds.Touring, SpringRate = 1.35f, AntiSway = 0f,
                Downforce = 10f,
        },
        new()
        {
            Id = "car14", Engine = Engines.HotFour, Power = 195f, Torque = 320f, Drive = Train.AWD, RearTorque = 0.4f, Weight = 1620f,
                RearWeight = 0.43f, WeightHeight = 0.62f, TopSpeed = 205f, Gears = 7, Gearbox = GearboxType.Automatic,
            FrontBrakes = new(0.32f, 2), RearBrakes = new(0.3f, 2), Tyres = TireCompounds.Touring, SpringRate = 1.4f, SpringTravel = 0.24f,
                AntiSway = 0f, Downforce = 10f,
        },
        new()
        {
            Id = "car37", Engine = Engines.DieselFour, Power = 135f, Torque = 320f, Drive = Train.FWD, Weight = 1900f, RearWeight = 0.42f,
                WeightHeight = 0.72f, TopSpeed = 162f, Gears = 6,
            FrontBrakes = new(0.3f, 2), RearBrakes = new(0.29f, 2), Tyres = "All-Season", SteerAngle = 40f, SpringRate = 1.5f,
                SpringTravel = 0.22f, AntiSway = 0f, Downforce = 0f,
        },
        new()
        {
            Id = "car11", Engine = Engines.TwinElectric, Power = 490f, Torque = 700f, Class = CarClass.Electric, Drive = Train.AWD,
                RearTorque = 0.6f, Weight = 2100f, TopSpeed = 240f, Gears = 1,
            FrontBrakes = new(0.36f, 4), RearBrakes = new(0.35f, 2), Tyres = TireCompounds.Sport, SpringRate = 1.5f, AntiSway = 9500f,
                Downforce = 20f,
        },

        // ---- Old ones: soft, few gears, thin tyres ----
        new()
        {
            Id = "car13", Engine = Engines.Four, Power = 95f, Torque = 145f, Weight = 830f, RearWeight = 0.49f, WeightHeight = 0.46f,
                TopSpeed = 172f, Gears = 4, ShiftTime = 0.4f,
            FrontBrakes = new(0.26f, 2), RearBrakes = new(0.23f, 1), Tyres = TireCompounds.Economy, SpringRate = 1.5f, AntiSway = 0f,
                Downforce = 0f,
        },
        new()
        {
            Id = "car43", Engine = Engines.V8, Power = 300f, Torque = 540f, Class = CarClass.AmericanMuscle, Weight = 2100f,
                RearWeight = 0.45f, WeightHeight = 0.55f, TopSpeed = 190f, Gears = 3, Gearbox = GearboxType.Automatic, ShiftTime = 0.5f,
            FrontBrakes = new(0.29f, 2), RearBrakes = new(0.28f, 2), Tyres = TireCompounds.Economy, SpringRate = 1.05f,
                SpringTravel = 0.24f, AntiSway = 0f, Downforce = 0f,
        },

        // ---- Muscle: heavy and strong, the tail follows the throttle ----
        new()
        {
            Id = "car34", Engine = Engines.V8, Power = 425f, Torque = 630f, Class = CarClass.AmericanMuscle, Weight = 1650f,
                RearWeight = 0.44f, WeightHeight = 0.52f, TopSpeed = 225f, Gears = 4, ShiftTime = 0.35f,
            FrontBrakes = new(0.3f, 4), RearBrakes = new(0.28f, 4), Tyres = TireCompounds.Muscle, TractionSlip = 0.22f,
                StabilityFrom = 75f, Handling = 0.85f,
                SteerHelp = 0.35f, SpringRate = 1.25f, AntiSway = 4500f, Downforce = 5f, HasNitrous = true,
        },
        new()
        {
            Id = "car39", Engine = Engines.V8, Power = 480f, Class = CarClass.AmericanMuscle, Weight = 1730f, RearWeight = 0.48f,
                TopSpeed = 280f, Gears = 6, ShiftTime = 0.18f,
            FrontBrakes = new(0.38f, 6), RearBrakes = new(0.35f, 4), Tyres = TireCompounds.Sport, TractionSlip = 0.2f,
                StabilityFrom = 75f, Handling = 0.9f,
                SteerHelp = 0.3f, SpringRate = 1.55f, AntiSway = 7000f, Downforce = 35f, HasNitrous = true,
        },

        // ---- Off the road: high, long springs, all wheels pull ----
        new()
        {
            Id = "car35", Engine = Engines.Six, Power = 200f, Torque = 400f, Drive = Train.AWD, Weight = 2050f, WeightHeight = 0.72f,
                TopSpeed = 168f, Gears = 5, DifferentialLock = 0.8f,
            FrontBrakes = new(0.32f, 2), RearBrakes = new(0.3f, 2), Tyres = TireCompounds.OffRoad, SpringRate = 1.35f, SpringTravel = 0.3f,
                AntiSway = 6000f, Downforce = 0f,
        },
        new()
        {
            Id = "car38", Engine = Engines.V8, Power = 365f, Torque = 530f, Drive = Train.AWD, RearTorque = 0.6f, Weight = 2250f,
                RearWeight = 0.42f, WeightHeight = 0.7f, TopSpeed = 182f, Gears = 6, Gearbox = GearboxType.Automatic,
            FrontBrakes = new(0.35f, 2), RearBrakes = new(0.34f, 2), Tyres = TireCompounds.OffRoad, SpringRate = 1.35f,
                SpringTravel = 0.28f, AntiSway = 6000f, Downforce = 0f,
        },
        new()
        {
            Id = "car44", Engine = Engines.V8, Power = 650f, Torque = 840f, Drive = Train.AWD, RearTorque = 0.6f, Weight = 1950f,
                RearWeight = 0.52f, WeightHeight = 0.78f, TopSpeed = 215f, Gears = 6, DifferentialLock = 0.8f,
            FrontBrakes = new(0.34f, 4), RearBrakes = new(0.34f, 4), Tyres = TireCompounds.OffRoad, SpringRate = 1.25f,
                SpringTravel = 0.45f, AntiSway = 7000f, Downforce = 0f, HasNitrous = true,
        },
        new()
        {
            Id = "car19", Engine = Engines.HotFour, Power = 250f, Torque = 360f, Turbo = Chargers.StreetTurbo, Drive = Train.AWD,
                RearTorque = 0.55f, Weight = 1260f, RearWeight = 0.43f, TopSpeed = 225f, Gears = 5, ShiftTime = 0.15f,
                DifferentialLock = 0.8f,
            FrontBrakes = new(0.31f, 4), RearBrakes = new(0.29f, 4), Tyres = TireCompounds.Street, SpringRate = 1.5f, SpringTravel = 0.26f,
                AntiSway = 6000f, Downforce = 20f, HasNitrous = true,
        },

        // ---- Sports cars ----
        new()
        {
            Id = "car16", Engine = Engines.Four, Power = 108f, Torque = 150f, Weight = 1240f, RearWeight = 0.47f, WeightHeight = 0.46f,
                TopSpeed = 190f, Gears = 6, ShiftTime = 0.2f,
            FrontBrakes = new(0.32f, 4), RearBrakes = new(0.3f, 2), Tyres = TireCompounds.Economy, SpringRate = 1.65f, AntiSway = 6000f,
                Downforce = 20f, HasNitrous = true,
        },
        new()
        {
            Id = "car36", Engine = Engines.Four, Power = 140f, Torque = 185f, Weight = 1010f, WeightHeight = 0.43f, TopSpeed = 215f,
                Gears = 6, ShiftTime = 0.2f,
            FrontBrakes = new(0.28f, 2), RearBrakes = new(0.28f, 2), Tyres = TireCompounds.Street, SpringRate = 1.6f, AntiSway = 4500f,
                Downforce = 15f,
        },
        new()
        {
            Id = "car18", Engine = Engines.Boxer, EnginePlace = EnginePosition.Rear,
                Power = 235f, Torque = 280f, Class = CarClass.Elite, Weight = 1250f, RearWeight = 0.58f,
                WeightHeight = 0.43f, TopSpeed = 262f, Gears = 5, ShiftTime = 0.3f,
            FrontBrakes = new(0.3f, 4), RearBrakes = new(0.3f, 4), Tyres = TireCompounds.Sport, SpringRate = 1.7f, AntiSway = 6000f,
                Downforce = 30f, HasNitrous = true,
        },
        new()
        {
            Id = "car15", Engine = Engines.V8, Power = 600f, Torque = 750f, Class = CarClass.Elite, Drive = Train.AWD, RearTorque = 0.75f,
                Weight = 1890f, RearWeight = 0.47f, TopSpeed = 305f, Gears = 8, ShiftTime = 0.12f,
            FrontBrakes = new(0.39f, 6), RearBrakes = new(0.38f, 4), Tyres = TireCompounds.Sport, SpringRate = 1.65f,
                AntiSway = 9500f, Downforce = 40f, HasNitrous = true,
        },
        new()
        {
            Id = "car40", Engine = Engines.V12, Power = 620f, Torque = 660f, Class = CarClass.Elite, Weight = 1750f, RearWeight = 0.52f,
                TopSpeed = 320f, Gears = 8, ShiftTime = 0.12f,
            FrontBrakes = new(0.39f, 6), RearBrakes = new(0.36f, 4), Tyres = TireCompounds.Performance, SpringRate = 1.55f,
                AntiSway = 8000f, Downforce = 45f, HasNitrous = true,
        },

        // ---- Super: the engine sits behind the driver; they turn in at once and hold on ----
        new()
        {
            Id = "car10", Engine = Engines.V10, EnginePlace = EnginePosition.MidRear,
                Class = CarClass.Super, Drive = Train.AWD, RearTorque = 0.7f, Weight = 1480f,
                RearWeight = 0.57f, WeightHeight = 0.42f, TopSpeed = 328f, Gears = 7, ShiftTime = 0.1f,
            FrontBrakes = new(0.38f, 6, BrakeType.CarbonCeramic), RearBrakes = new(0.36f, 4, BrakeType.CarbonCeramic),
            Tyres = TireCompounds.SemiSlick, SpringRate = 1.9f, SpringTravel = 0.16f, AntiSway = 10000f, Downforce = 110f,
                HasNitrous = true,
        },
        new()
        {
            Id = "car42", Engine = Engines.V12, EnginePlace = EnginePosition.MidRear, Power = 1020f, Torque = 940f, Class = CarClass.Super,
                Drive = Train.AWD, RearTorque = 0.7f,
                Weight = 1420f, RearWeight = 0.58f, WeightHeight = 0.4f, TopSpeed = 395f, Gears = 8, ShiftTime = 0.08f,
            FrontBrakes = new(0.4f, 6, BrakeType.CarbonCeramic), RearBrakes = new(0.39f, 6, BrakeType.CarbonCeramic),
            Tyres = TireCompounds.SemiSlick, SpringRate = 2.1f, SpringTravel = 0.14f, AntiSway = 13000f, Downforce = 220f,
                HasNitrous = true,
        },
    ];

    public static CarDesign? Find(string id) => All.FirstOrDefault(d => d.Id == id);
}
