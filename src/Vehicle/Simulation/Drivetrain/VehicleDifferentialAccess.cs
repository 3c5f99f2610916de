namespace Rigwork.Core;

/// <summary>Snapshot of a differential's values. All are zero if there is none.</summary>
public readonly struct VehicleDifferentialAccess
{
    public readonly VehicleDifferentialType type;
    public readonly float biasAB;
    public readonly float gearRatio;
    public readonly float stiffness;
    public readonly float powerRamp;
    public readonly float coastRamp;
    public readonly float slipTorque;
    public readonly float outputAngularVelocity;
    public readonly float outputAngularVelocityA;
    public readonly float outputAngularVelocityB;
    public readonly float outputInertia;
    public readonly float outputInertiaA;
    public readonly float outputInertiaB;
    public readonly float outputTorque;
    public readonly float outputTorqueA;
    public readonly float outputTorqueB;

    public VehicleDifferentialAccess(VehicleDifferential? d)
    {
        if (d is null)
            return;
        type = d.Type;
        biasAB = d.BiasAB;
        gearRatio = d.GearRatio;
        stiffness = d.Stiffness;
        powerRamp = d.PowerRamp;
        coastRamp = d.CoastRamp;
        slipTorque = d.SlipTorque;
        (outputAngularVelocity, outputAngularVelocityA, outputAngularVelocityB) = (
            d.OutputAngularVelocity,
            d.outputAngularVelocityA,
            d.outputAngularVelocityB
        );
        outputInertia = d.OutputInertia;
        outputInertiaA = d.OutputInertiaA;
        outputInertiaB = d.OutputInertiaB;
        outputTorque = d.OutputTorque;
        outputTorqueA = d.OutputTorqueA;
        outputTorqueB = d.OutputTorqueB;
    }

    public static implicit operator VehicleDifferentialAccess(VehicleDifferential? differential) => new(differential);
}
