namespace Rigwork.Base;

/// <summary>An engine as plain numbers; all zero for none.</summary>
public readonly struct VehicleEngineAccess
{
    public readonly VehicleEngine.EngineType type;
    public readonly VehicleEngine.EngineFuelType fuelType;
    public readonly float mass,
        minimumRPM,
        redlineRPM,
        overRevRPM,
        maximumRPM,
        power,
        peakPowerRPM,
        torque,
        peakTorqueRPM;
    public readonly int cylinderCount;
    public readonly bool isElectric;
    public readonly VehicleEngine.AudioAccess audio;

    public VehicleEngineAccess(VehicleEngine? engine)
    {
        if (engine is null)
            return;
        type = engine.type;
        fuelType = engine.fuelType;
        isElectric = engine.isElectric;
        mass = engine.mass;
        cylinderCount = engine.cylinderCount;
        minimumRPM = engine.minimumRPM;
        redlineRPM = engine.redlineRPM;
        overRevRPM = engine.overRevRPM;
        maximumRPM = engine.maximumRPM;
        power = engine.power;
        peakPowerRPM = engine.PeakPowerRPM;
        torque = engine.torque;
        peakTorqueRPM = engine.PeakTorqueRPM;
        audio = engine.Audio;
    }

    /// <summary>Where the limiter stops the engine.</summary>
    public float HighestRPM => Utility.Average(overRevRPM, maximumRPM);

    public static implicit operator VehicleEngineAccess(VehicleEngine? engine) => new(engine);
}
