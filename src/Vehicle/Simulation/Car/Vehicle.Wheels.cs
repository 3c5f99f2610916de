namespace Rigwork.Core;

public partial class Vehicle
{
    // Wheels by position and role. Determined once from the authored list, and read many times per step.

    internal VehicleWheel.WheelModule[] wheels = [];

    [Runtime]
    VehicleWheel.WheelModule[]? steerWheels;

    [Runtime]
    VehicleWheel.WheelModule[]? nonSteerWheels;

    [Runtime]
    VehicleWheel.WheelModule[]? motorWheels;

    [Runtime]
    VehicleWheel.WheelModule[]? motorLeftWheels;

    [Runtime]
    VehicleWheel.WheelModule[]? motorCenterWheels;

    [Runtime]
    VehicleWheel.WheelModule[]? motorRightWheels;

    [Runtime]
    VehicleWheel.WheelModule[]? nonMotorWheels;

    [Runtime]
    VehicleWheel.WheelModule[]? frontWheels;

    [Runtime]
    VehicleWheel.WheelModule[]? rearWheels;

    [Runtime]
    VehicleWheel.WheelModule[]? leftWheels;

    [Runtime]
    VehicleWheel.WheelModule[]? rightWheels;

    [Runtime]
    VehicleWheel.WheelModule[]? centerWheels;

    [Runtime]
    VehicleWheel.WheelModule[]? frontLeftWheels;

    [Runtime]
    VehicleWheel.WheelModule[]? frontCenterWheels;

    [Runtime]
    VehicleWheel.WheelModule[]? frontRightWheels;

    [Runtime]
    VehicleWheel.WheelModule[]? rearLeftWheels;

    [Runtime]
    VehicleWheel.WheelModule[]? rearCenterWheels;

    [Runtime]
    VehicleWheel.WheelModule[]? rearRightWheels;

    [Runtime]
    VehicleWheelSpin[]? wheelSpins;

    public VehicleWheel.WheelModule[] Wheels
    {
        get => wheels;
        set
        {
            wheels = value;
            RefreshWheels();
        }
    }
    public VehicleWheel.WheelModule[] SteerWheels => Group(ref steerWheels);
    public VehicleWheel.WheelModule[] NonSteerWheels => Group(ref nonSteerWheels);
    public VehicleWheel.WheelModule[] MotorWheels => Group(ref motorWheels);
    public VehicleWheel.WheelModule[] MotorLeftWheels => Group(ref motorLeftWheels);
    public VehicleWheel.WheelModule[] MotorCenterWheels => Group(ref motorCenterWheels);
    public VehicleWheel.WheelModule[] MotorRightWheels => Group(ref motorRightWheels);
    public VehicleWheel.WheelModule[] NonMotorWheels => Group(ref nonMotorWheels);
    public VehicleWheel.WheelModule[] FrontWheels => Group(ref frontWheels);
    public VehicleWheel.WheelModule[] RearWheels => Group(ref rearWheels);
    public VehicleWheel.WheelModule[] LeftWheels => Group(ref leftWheels);
    public VehicleWheel.WheelModule[] RightWheels => Group(ref rightWheels);
    public VehicleWheel.WheelModule[] CenterWheels => Group(ref centerWheels);
    public VehicleWheel.WheelModule[] FrontLeftWheels => Group(ref frontLeftWheels);
    public VehicleWheel.WheelModule[] FrontCenterWheels => Group(ref frontCenterWheels);
    public VehicleWheel.WheelModule[] FrontRightWheels => Group(ref frontRightWheels);
    public VehicleWheel.WheelModule[] RearLeftWheels => Group(ref rearLeftWheels);
    public VehicleWheel.WheelModule[] RearCenterWheels => Group(ref rearCenterWheels);
    public VehicleWheel.WheelModule[] RearRightWheels => Group(ref rearRightWheels);
    public VehicleWheelSpin[] WheelSpins => wheelSpins ??= GetComponentsInChildren<VehicleWheelSpin>();

    VehicleWheel.WheelModule[] Group(ref VehicleWheel.WheelModule[]? group)
    {
        if (group is null)
            RefreshWheels();
        return group ?? [];
    }

    // ---- Average position of each group ----

    public Vector3 WheelsLocalPosition { get; private set; }
    public Vector3 FrontWheelsLocalPosition { get; private set; }
    public Vector3 RearWheelsLocalPosition { get; private set; }
    public Vector3 LeftWheelsLocalPosition { get; private set; }
    public Vector3 CenterWheelsLocalPosition { get; private set; }
    public Vector3 RightWheelsLocalPosition { get; private set; }
    public Vector3 FrontLeftWheelsLocalPosition { get; private set; }
    public Vector3 FrontCenterWheelsLocalPosition { get; private set; }
    public Vector3 FrontRightWheelsLocalPosition { get; private set; }
    public Vector3 RearLeftWheelsLocalPosition { get; private set; }
    public Vector3 RearCenterWheelsLocalPosition { get; private set; }
    public Vector3 RearRightWheelsLocalPosition { get; private set; }

    public Vector3 WheelsPosition => Transform.TransformPoint(WheelsLocalPosition);
    public Vector3 FrontWheelsPosition => Transform.TransformPoint(FrontWheelsLocalPosition);
    public Vector3 RearWheelsPosition => Transform.TransformPoint(RearWheelsLocalPosition);
    public Vector3 LeftWheelsPosition => Transform.TransformPoint(LeftWheelsLocalPosition);
    public Vector3 CenterWheelsPosition => Transform.TransformPoint(CenterWheelsLocalPosition);
    public Vector3 RightWheelsPosition => Transform.TransformPoint(RightWheelsLocalPosition);
    public Vector3 FrontLeftWheelsPosition => Transform.TransformPoint(FrontLeftWheelsLocalPosition);
    public Vector3 FrontCenterWheelsPosition => Transform.TransformPoint(FrontCenterWheelsLocalPosition);
    public Vector3 FrontRightWheelsPosition => Transform.TransformPoint(FrontRightWheelsLocalPosition);
    public Vector3 RearLeftWheelsPosition => Transform.TransformPoint(RearLeftWheelsLocalPosition);
    public Vector3 RearCenterWheelsPosition => Transform.TransformPoint(RearCenterWheelsLocalPosition);
    public Vector3 RearRightWheelsPosition => Transform.TransformPoint(RearRightWheelsLocalPosition);

    // ---- Layout ----

    [Runtime]
    Train drivetrain;

    [Runtime]
    Train steertrain;

    public Train Drivetrain
    {
        get
        {
            if (drivetrain == Train.None)
                RefreshWheels();
            return drivetrain;
        }
    }
    public Train Steertrain
    {
        get
        {
            if (steertrain == Train.None)
                RefreshWheels();
            return steertrain;
        }
    }

    /// <summary>Distance between the axles, in meters.</summary>
    public float WheelBase { get; private set; }

    /// <summary>Distance between the left and right front wheels, in meters.</summary>
    public float FrontTrack { get; private set; }

    /// <summary>Distance between the left and right rear wheels, in meters.</summary>
    public float RearTrack { get; private set; }

    public int FrontSteerWheelsCount { get; private set; }
    public int FrontCenterSteerWheelsCount { get; private set; }
    public int RearSteerWheelsCount { get; private set; }
    public int RearCenterSteerWheelsCount { get; private set; }
    public int FrontMotorWheelsCount { get; private set; }
    public int FrontCenterMotorWheelsCount { get; private set; }
    public int RearMotorWheelsCount { get; private set; }
    public int RearCenterMotorWheelsCount { get; private set; }

    public bool CanFrontSteer => FrontSteerWheelsCount > 0;
    public bool CanFrontMotor => FrontMotorWheelsCount > 0;
    public bool CanRearSteer => RearSteerWheelsCount > 0;
    public bool CanRearMotor => RearMotorWheelsCount > 0;

    // An axle is balanced if its driven (or steered) wheels come in pairs, not counting center wheels.
    public bool IsFrontMotorAxleBalanced => (FrontMotorWheelsCount - FrontCenterMotorWheelsCount) % 2 == 0;
    public bool IsFrontSteerAxleBalanced => (FrontSteerWheelsCount - FrontCenterSteerWheelsCount) % 2 == 0;
    public bool IsRearMotorAxleBalanced => (RearMotorWheelsCount - RearCenterMotorWheelsCount) % 2 == 0;
    public bool IsRearSteerAxleBalanced => (RearSteerWheelsCount - RearCenterSteerWheelsCount) % 2 == 0;
    public bool IsVerticalAxleBalanced => LeftWheels.Length == RightWheels.Length;
    public bool IsAllBalanced =>
        IsVerticalAxleBalanced
        && IsFrontMotorAxleBalanced
        && IsFrontSteerAxleBalanced
        && IsRearMotorAxleBalanced
        && IsRearSteerAxleBalanced;

    public bool HasFrontWheels => FrontWheels.Length > 0;
    public bool HasRearWheels => RearWheels.Length > 0;
}
