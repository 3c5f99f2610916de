namespace Rigwork.Base;

/// <summary>One camera that the player can choose: behind the car, or fixed to one of its pivots.</summary>
public partial class VehicleCamera : ToolkitComponent
{
    public enum CameraType { Follower, Pivot }
    public enum PivotPositionType { Outside, Inside }

    [Flags]
    public enum FollowerFeature { None = 0, SpeedShaking = 128, OffRoadShaking = 256, NOSShaking = 512, SidewaysSlipShaking = 1024,
        ForwardSlipShaking = 2048, BrakeSlipShaking = 4096 }

    [Flags]
    public enum PivotFeature { None = 0, SpeedShaking = 64, OffRoadShaking = 128, NOSShaking = 256 }

    public string name;
    public CameraType type;
    public PivotPositionType pivotPosition;
    public FollowerFeature followerFeatures;
    public PivotFeature pivotFeatures;
    /// <summary>km/h.</summary>
    public Utility.Interval shakeSpeedInterval = new(150f, 300f, false, true);

    public VehicleCamera(string? name) =>
        this.name = PresetNames.MakeUnique(name, "New Camera", this, ToolkitSettings.Instance?.cameras, c => c.name);

    public PivotPositionType PivotPosition => type == CameraType.Pivot ? pivotPosition : PivotPositionType.Outside;
}
