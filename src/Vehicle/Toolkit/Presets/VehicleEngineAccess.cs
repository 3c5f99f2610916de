namespace Rigwork.Base;

/// <summary>An engine as plain numbers; all zero for none.</summary>
public readonly struct VehicleEngineAccess
{
    public readonly VehicleEngine.EngineType type;
    public readonly VehicleEngine.EngineFuelType fuelType;
    public readonly float mass, minimumRPM, redlineRPM, overRevRPM, maximumRPM, power, peakPowerRPM, torque, peakTorqueRPM;
    public readonly int cylinderCount;
    public readonly bool isElectric;
    public readonly VehicleEngine.AudioAccess audio;

    public VehicleEngineAccess(VehicleEngine? engine)
    {
        if (engine is null) return;
        (type, fuelType, isElectric, mass, cylinderCount) = (engine.type, engine.fuelType, engine.isElectric, engine.mass, engine.cylinderCount);
        (minimumRPM, redlineRPM, overRevRPM, maximumRPM) = (engine.minimumRPM, engine.redlineRPM, engine.overRevRPM, engine.maximumRPM);
        (power, peakPowerRPM, torque, peakTorqueRPM) = (engine.power, engine.PeakPowerRPM, engine.torque, engine.PeakTorqueRPM);
        audio = engine.Audio;
    }

    public static implicit operator VehicleEngineAccess(VehicleEngine? engine) => new(engine);
}
