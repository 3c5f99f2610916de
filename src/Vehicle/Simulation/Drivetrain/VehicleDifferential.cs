namespace Rigwork.Core;

/// <summary>
/// Splits a torque between two outputs: left (A) and right (B) wheels of an axle, or front (A) and rear (B) axle.
/// </summary>
public sealed partial class VehicleDifferential : VehicleDrivetrainComponent
{
    const float SmallestInertia = 1.1920929e-7f;

    VehicleDifferentialType type = VehicleDifferentialType.LimitedSlip;
    float biasAB = 0.5f,
        gearRatio = 1f,
        stiffness = 0.5f,
        powerRamp = 1f,
        coastRamp = 0.125f,
        slipTorque = 1000f;

    [Runtime]
    SplitTorque? splitTorqueDelegate;

    [Runtime]
    public float outputAngularVelocityA,
        outputAngularVelocityB;

    [Runtime]
    float outputInertiaA,
        outputInertiaB,
        outputTorqueA,
        outputTorqueB;

    public VehicleDifferentialType Type
    {
        get => type;
        set
        {
            type = value;
            RefreshSplitTorqueDelegate();
        }
    }

    /// <summary>Share of the torque that an open differential gives to B.</summary>
    public float BiasAB
    {
        get => biasAB;
        set => biasAB = Utility.Clamp01(value);
    }
    public float GearRatio
    {
        get => gearRatio;
        set => gearRatio = MathF.Abs(value);
    }

    /// <summary>0..1, how firmly it couples its outputs.</summary>
    public float Stiffness
    {
        get => stiffness;
        set => stiffness = Utility.Clamp01(value);
    }

    /// <summary>0..1, limited slip while pulling, and while the engine brakes.</summary>
    public float PowerRamp
    {
        get => powerRamp;
        set => powerRamp = Utility.Clamp01(value);
    }
    public float CoastRamp
    {
        get => coastRamp;
        set => coastRamp = Utility.Clamp01(value);
    }

    /// <summary>N·m that limited slip can move from one side to the other.</summary>
    public float SlipTorque
    {
        get => slipTorque;
        set => slipTorque = MathF.Abs(value);
    }

    public float OutputInertiaA
    {
        get => outputInertiaA;
        set => outputInertiaA = Utility.AtLeast(value, SmallestInertia);
    }
    public float OutputInertiaB
    {
        get => outputInertiaB;
        set => outputInertiaB = Utility.AtLeast(value, SmallestInertia);
    }
    public float OutputTorqueA => outputTorqueA;
    public float OutputTorqueB => outputTorqueB;
    public override float OutputAngularVelocity => Utility.Average(outputAngularVelocityA, outputAngularVelocityB);
    public override float OutputInertia => outputInertiaA + outputInertiaB;
    public override float OutputTorque => outputTorqueA + outputTorqueB;

    /// <summary>Can be set for a <see cref="VehicleDifferentialType.Custom"/> one.</summary>
    public SplitTorque? SplitTorqueDelegate
    {
        get
        {
            if (splitTorqueDelegate is null)
                RefreshSplitTorqueDelegate();
            return splitTorqueDelegate;
        }
        set
        {
            if (type == VehicleDifferentialType.Custom)
                splitTorqueDelegate = value;
            else
                ToolkitDebug.Warning("Cannot set differential `SplitTorqueDelegate` unless `type` is set to `Custom`.", true);
        }
    }

    public override void Initialize()
    {
        RefreshSplitTorqueDelegate();
        outputAngularVelocityA = outputAngularVelocityB = outputInertiaA = outputInertiaB = outputTorqueA = outputTorqueB = 0f;
    }

    public override void Step(float deltaTime)
    {
        if (splitTorqueDelegate is null)
            throw new ArgumentException("Updating an uninitialized component is not allowed", nameof(splitTorqueDelegate));
        splitTorqueDelegate(
            inputTorque,
            outputAngularVelocityA,
            outputAngularVelocityB,
            outputInertiaA,
            outputInertiaB,
            deltaTime,
            biasAB,
            stiffness,
            powerRamp,
            coastRamp,
            slipTorque,
            out outputTorqueA,
            out outputTorqueB
        );
    }

    public void RefreshSplitTorqueDelegate()
    {
        if (type == VehicleDifferentialType.Custom)
        {
            if (splitTorqueDelegate is not null)
                return;
            type = VehicleDifferentialType.Open;
            ToolkitDebug.Log(
                "Differential `type` is set to `Custom` but `SplitTorqueDelegate` is unassigned. Reverting differential `type` to `Open`...",
                true
            );
        }
        splitTorqueDelegate = type switch
        {
            VehicleDifferentialType.Open => OpenTorqueSplit,
            VehicleDifferentialType.Locked => LockingTorqueSplit,
            VehicleDifferentialType.LimitedSlip => LSDTorqueSplit,
            _ => null,
        };
    }
}
