namespace Rigwork.Base;

/// <summary>What the steps of a car and its follower read of a camera.</summary>
public readonly partial struct VehicleCameraAccess
{
    public readonly VehicleCamera.FollowerFeature followerFeatures;
    public readonly VehicleCamera.PivotFeature pivotFeatures;
    public readonly bool isPivotCamera;
    public readonly Utility.Interval shakeSpeedInterval;

    public VehicleCameraAccess(VehicleCamera? camera)
    {
        if (camera is null) return;
        followerFeatures = camera.followerFeatures;
        pivotFeatures = camera.pivotFeatures;
        isPivotCamera = camera.type == VehicleCamera.CameraType.Pivot;
        shakeSpeedInterval = camera.shakeSpeedInterval;
    }

    public static implicit operator VehicleCameraAccess(VehicleCamera? camera) => new(camera);

    public bool HasFollowerFeature(VehicleCamera.FollowerFeature feature) => !isPivotCamera && (followerFeatures & feature) == feature;
    public bool HasPivotFeature(VehicleCamera.PivotFeature feature) => isPivotCamera && (pivotFeatures & feature) == feature;
}
