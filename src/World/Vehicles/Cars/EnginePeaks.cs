using Rigwork.Core;

namespace ZarnWorld;

/// <summary>Calculates the engine speeds of peak torque and peak power that match a car's stated figures.</summary>
public static class EnginePeaks
{
    /// <summary>Conversion factor: hp × this = N·m × RPM.</summary>
    const float HpAtRpm = 7121f;

    /// <summary>
    /// Moves the torque peak so that the engine reaches exactly the stated power, because cars with the same engine have different figures.
    /// Call it again after changing power or torque.
    /// </summary>
    public static void Fit(Vehicle.BehaviourModule behaviour)
    {
        if (behaviour.Engine is not { } engine || behaviour.Power <= 0f || behaviour.Torque <= 0f)
            return;
        // At peak power, a combustion engine still has most of its torque; an electric motor has all of it.
        var maxPeakRpm = behaviour.Power * HpAtRpm / behaviour.Torque / (engine.isElectric ? 1f : 0.8f);
        behaviour.peakPowerRPM = MathF.Min(engine.PeakPowerRPM, maxPeakRpm);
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

    /// <summary>Highest power, in hp, that the torque curve gives up to the redline.</summary>
    public static float BestPower(Vehicle.BehaviourModule behaviour)
    {
        var (best, redline) = (0f, behaviour.Engine!.redlineRPM);
        for (var rpm = 0f; rpm <= redline; rpm += 50f)
            best = MathF.Max(best, behaviour.TorqueCurve.Evaluate(rpm) * rpm / HpAtRpm);
        return best;
    }
}
