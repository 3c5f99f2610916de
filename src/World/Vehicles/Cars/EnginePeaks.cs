using Rigwork.Core;

namespace ZarnWorld;

/// <summary>Engine speeds at which a car has its own best torque and power.</summary>
public static class EnginePeaks
{
    /// <summary>hp × this = N·m × RPM.</summary>
    const float HpAtRpm = 7121f;

    /// <summary>
    /// Moves the best torque to where the engine gives exactly the printed power: cars of one engine differ in their figures,
    /// and the curve follows from the torque. Call it again when power or torque are changed.
    /// </summary>
    public static void Fit(Vehicle.BehaviourModule behaviour)
    {
        if (behaviour.Engine is not { } engine || behaviour.Power <= 0f || behaviour.Torque <= 0f)
            return;
        // At its best power an engine still has most of its torque; a motor has all.
        var most = behaviour.Power * HpAtRpm / behaviour.Torque / (engine.isElectric ? 1f : 0.8f);
        behaviour.peakPowerRPM = MathF.Min(engine.PeakPowerRPM, most);
        behaviour.overridePeakPowerRPM = behaviour.overridePeakTorqueRPM = true;
        behaviour.RegeneratePowerCurve();
        var (low, high) = (engine.minimumRPM, engine.redlineRPM);
        for (var i = 0; i < 12; i++)
        {
            behaviour.peakTorqueRPM = (low + high) / 2f;
            behaviour.RegenerateTorqueCurve(behaviour.linkPowerTorqueCurves);
            if (BestPower(behaviour) < behaviour.Power)
                low = behaviour.peakTorqueRPM;
            else
                high = behaviour.peakTorqueRPM;
        }
        behaviour.RegenerateCurves();
    }

    /// <summary>hp that the torque curve gives up to the redline.</summary>
    public static float BestPower(Vehicle.BehaviourModule behaviour)
    {
        var (best, redline) = (0f, behaviour.Engine!.redlineRPM);
        for (var rpm = 0f; rpm <= redline; rpm += 50f)
            best = MathF.Max(best, behaviour.TorqueCurve.Evaluate(rpm) * rpm / HpAtRpm);
        return best;
    }
}
