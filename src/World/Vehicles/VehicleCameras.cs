using Rigwork.Base;

namespace ZarnWorld;

static class VehicleCameras
{
    const VehicleCamera.FollowerFeature Shakes = VehicleCamera.FollowerFeature.SpeedShaking | VehicleCamera.FollowerFeature.OffRoadShaking
        | VehicleCamera.FollowerFeature.NOSShaking | VehicleCamera.FollowerFeature.SidewaysSlipShaking
            | VehicleCamera.FollowerFeature.BrakeSlipShaking;
    const VehicleCamera.PivotFeature PivotShakes =
        VehicleCamera.PivotFeature.SpeedShaking | VehicleCamera.PivotFeature.OffRoadShaking | VehicleCamera.PivotFeature.NOSShaking;

    public static VehicleCamera[] Build() =>
    [
        new("Chase") { followerFeatures = Shakes },
        new("Bonnet") { type = VehicleCamera.CameraType.Pivot, pivotFeatures = PivotShakes },
        new("Driver") { type = VehicleCamera.CameraType.Pivot, pivotPosition = VehicleCamera.PivotPositionType.Inside,
            pivotFeatures = PivotShakes },
    ];
}
