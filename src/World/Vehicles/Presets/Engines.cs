using Rigwork.Base;
using static Rigwork.Base.VehicleEngine;

namespace ZarnWorld;

/// <summary>Engines by name. Power is in hp, torque in N·m, and engine speed in RPM.</summary>
static class Engines
{
    public const string Default = "Default Engine";
    public const string SmallFour = "1.2 Inline Four";
    public const string Four = "2.0 Inline Four";
    public const string HotFour = "2.0 Turbo Four";
    public const string Six = "3.0 Inline Six";
    public const string Boxer = "3.8 Boxer Six";
    public const string V8 = "6.2 V8";
    public const string V10 = "5.2 V10";
    public const string V12 = "6.5 V12";
    public const string DieselFour = "2.0 Diesel Four";
    public const string Diesel = "12.0 Diesel Six";
    public const string Electric = "Electric Motor";
    public const string TwinElectric = "Twin Electric Motors";

    /// <summary>Conversion factor: hp × this = N·m × RPM.</summary>
    const float HpAtRpm = 7121f;

    public static VehicleEngine[] Build() =>
        [
            new(Default),
            Combustion(SmallFour, EngineType.Inline, 4, mass: 95f, power: (92f, 5800f), torque: (122f, 3600f), idle: 850f, redline: 6300f),
            Combustion(Four, EngineType.Inline, 4, mass: 125f, power: (170f, 6200f), torque: (205f, 4300f), idle: 800f, redline: 6900f),
            Combustion(HotFour, EngineType.Inline, 4, mass: 140f, power: (285f, 5900f), torque: (400f, 3000f), idle: 850f, redline: 6700f),
            Combustion(Six, EngineType.Inline, 6, mass: 180f, power: (360f, 6300f), torque: (470f, 3900f), idle: 800f, redline: 7000f),
            Combustion(Boxer, EngineType.Boxer, 6, mass: 190f, power: (450f, 7200f), torque: (530f, 5000f), idle: 850f, redline: 8000f),
            Combustion(V8, EngineType.V, 8, mass: 230f, power: (455f, 5900f), torque: (617f, 4300f), idle: 700f, redline: 6500f),
            Combustion(V10, EngineType.V, 10, mass: 205f, power: (610f, 7900f), torque: (590f, 6100f), idle: 900f, redline: 8600f),
            Combustion(V12, EngineType.V, 12, mass: 235f, power: (720f, 8000f), torque: (710f, 5800f), idle: 950f, redline: 8700f),
            Combustion(
                DieselFour,
                EngineType.Inline,
                4,
                mass: 160f,
                power: (150f, 3600f),
                torque: (340f, 1900f),
                idle: 800f,
                redline: 4500f,
                EngineFuelType.Diesel
            ),
            Combustion(
                Diesel,
                EngineType.Inline,
                6,
                mass: 1100f,
                power: (480f, 1800f),
                torque: (2300f, 1200f),
                idle: 550f,
                redline: 2200f,
                EngineFuelType.Diesel
            ),
            Motor(Electric, mass: 90f, power: 204f, torque: 310f, redline: 14000f),
            Motor(TwinElectric, mass: 160f, power: 580f, torque: 800f, redline: 15000f),
        ];

    static VehicleEngine Combustion(
        string name,
        EngineType type,
        int cylinders,
        float mass,
        (float Hp, float Rpm) power,
        (float Nm, float Rpm) torque,
        float idle,
        float redline,
        EngineFuelType fuel = EngineFuelType.Gas
    )
    {
        // Multiples of the redline, for the rev limiter and the maximum speed. The power drops above the redline.
        const float OverRev = 1.05f;
        const float MaxRev = 1.25f;
        var engine = new VehicleEngine(name)
        {
            type = type,
            fuelType = fuel,
            cylinderCount = cylinders,
            mass = mass,
            minimumRPM = idle,
            redlineRPM = redline,
            overRevRPM = redline * OverRev,
            maximumRPM = redline * MaxRev,
            power = power.Hp,
            torque = torque.Nm,
        };
        engine.PeakPowerRPM = power.Rpm;
        engine.PeakTorqueRPM = torque.Rpm;
        return engine;
    }

    /// <summary>Makes an electric motor. It has full torque from rest up to the speed at which it reaches full power.</summary>
    static VehicleEngine Motor(string name, float mass, float power, float torque, float redline)
    {
        var engine = new VehicleEngine(name)
        {
            type = EngineType.Electric,
            isElectric = true,
            cylinderCount = 1,
            mass = mass,
            minimumRPM = 0f,
            redlineRPM = redline,
            overRevRPM = redline * 1.01f,
            maximumRPM = redline * 1.2f,
            power = power,
            torque = torque,
        };
        engine.PeakPowerRPM = engine.PeakTorqueRPM = power * HpAtRpm / torque;
        return engine;
    }
}
