namespace Rigwork.Base;

/// <summary>Snapshot of an engine's values. All are zero if there is none.</summary>
public readonly struct VehicleEngineAccess
{
    public readonly VehicleEngine.EngineType type;
    public readonly VehicleEngine.EngineFuelType fuelType;
    public readonly float mass;
    public readonly float minimumRPM;
    public readonly float redlineRPM;
    public readonly float overRevRPM;
    public readonly float maximumRPM;
    public readonly float power;
    public readonly float peakPowerRPM;
    public readonly float torque;
    public readonly float peakTorqueRPM;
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

    /// <summary>Maximum engine speed, in RPM. It lies above the speed at which the rev limiter cuts in.</summary>
    public float HighestRPM => Utility.Average(overRevRPM, maximumRPM);

    public static implicit operator VehicleEngineAccess(VehicleEngine? engine) => new(engine);
}
