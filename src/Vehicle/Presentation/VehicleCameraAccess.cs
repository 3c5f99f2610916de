namespace Rigwork.Base;

/// <summary>What the steps of a car and its follower read of a camera.</summary>
public readonly partial struct VehicleCameraAccess
{
    public readonly VehicleCamera.FollowerFeature followerFeatures;
    public readonly VehicleCamera.PivotFeature pivotFeatures;
    public readonly VehicleCamera.ShakingType impactShaking;
    public readonly VehicleCamera.ImpactAxis impactAxes;
    public readonly (int X, int Y, int Z) pivotPoint;
    public readonly Utility.Interval2 orbitInterval;
    public readonly Utility.Interval fieldOfViewInterval,
        shakeSpeedInterval;
    public readonly bool isPivotCamera,
        invertXOrbit,
        invertYOrbit,
        invertTiltAngle,
        orbitUsingMouseButton,
        skipDistantOrbit;
    public readonly MouseButton orbitMouseButton;
    public readonly float orbitSkipAngle,
        orbitTimeout,
        tiltAngle;

    public VehicleCameraAccess(VehicleCamera? camera)
    {
        if (camera is null)
            return;
        (followerFeatures, pivotFeatures) = (camera.followerFeatures, camera.pivotFeatures);
        (impactShaking, impactAxes) = (camera.impactShaking, camera.ImpactAxes);
        isPivotCamera = camera.type == VehicleCamera.CameraType.Pivot;
        pivotPoint = camera.PivotPoint;
        orbitInterval = camera.orbitInterval;
        (fieldOfViewInterval, shakeSpeedInterval) = (camera.FieldOfViewInterval, camera.ShakeSpeedInterval);
        (invertXOrbit, invertYOrbit, invertTiltAngle) = (camera.invertXOrbit, camera.invertYOrbit, camera.invertTiltAngle);
        (orbitUsingMouseButton, orbitMouseButton) = (camera.orbitUsingMouseButton, camera.orbitMouseButton);
        (skipDistantOrbit, orbitSkipAngle, orbitTimeout) = (camera.skipDistantOrbit, camera.OrbitSkipAngle, camera.OrbitTimeout);
        tiltAngle = camera.TiltAngle;
    }

    public static implicit operator VehicleCameraAccess(VehicleCamera? camera) => new(camera);

    public bool HasFollowerFeature(VehicleCamera.FollowerFeature feature) => !isPivotCamera && (followerFeatures & feature) == feature;

    public bool HasPivotFeature(VehicleCamera.PivotFeature feature) => isPivotCamera && (pivotFeatures & feature) == feature;

    /// <summary>For what both kinds of camera can do.</summary>
    public bool Has(VehicleCamera.FollowerFeature follower, VehicleCamera.PivotFeature pivot) =>
        HasFollowerFeature(follower) || HasPivotFeature(pivot);
}
