namespace Rigwork.Core;

/// <summary>A differential as plain numbers; all zero for none.</summary>
public readonly struct VehicleDifferentialAccess
{
    public readonly VehicleDifferentialType type;
    public readonly float biasAB,
        gearRatio,
        stiffness,
        powerRamp,
        coastRamp,
        slipTorque;
    public readonly float outputAngularVelocity,
        outputAngularVelocityA,
        outputAngularVelocityB;
    public readonly float outputInertia,
        outputInertiaA,
        outputInertiaB;
    public readonly float outputTorque,
        outputTorqueA,
        outputTorqueB;

    public VehicleDifferentialAccess(VehicleDifferential? d)
    {
        if (d is null)
            return;
        type = d.Type;
        biasAB = d.BiasAB;
        gearRatio = d.GearRatio;
        stiffness = d.Stiffness;
        (powerRamp, coastRamp, slipTorque) = (d.PowerRamp, d.CoastRamp, d.SlipTorque);
        (outputAngularVelocity, outputAngularVelocityA, outputAngularVelocityB) = (
            d.OutputAngularVelocity,
            d.outputAngularVelocityA,
            d.outputAngularVelocityB
        );
        (outputInertia, outputInertiaA, outputInertiaB) = (d.OutputInertia, d.OutputInertiaA, d.OutputInertiaB);
        (outputTorque, outputTorqueA, outputTorqueB) = (d.OutputTorque, d.OutputTorqueA, d.OutputTorqueB);
    }

    public static implicit operator VehicleDifferentialAccess(VehicleDifferential? differential) => new(differential);
}
