namespace Rigwork.Base;

/// <summary>A copy of a camera's settings, for the car and <see cref="VehicleFollower"/>.</summary>
public readonly partial struct VehicleCameraAccess
{
    public readonly VehicleCamera.FollowerFeature followerFeatures;
    public readonly VehicleCamera.PivotFeature pivotFeatures;
    public readonly VehicleCamera.ShakingType impactShaking;
    public readonly VehicleCamera.ImpactAxis impactAxes;
    public readonly (int X, int Y, int Z) pivotPoint;
    public readonly Utility.Interval2 orbitInterval;
    public readonly Utility.Interval fieldOfViewInterval;
    public readonly Utility.Interval shakeSpeedInterval;
    public readonly bool isPivotCamera;
    public readonly bool invertXOrbit;
    public readonly bool invertYOrbit;
    public readonly bool invertTiltAngle;
    public readonly bool orbitUsingMouseButton;
    public readonly bool skipDistantOrbit;
    public readonly MouseButton orbitMouseButton;
    public readonly float orbitSkipAngle;
    public readonly float orbitTimeout;
    public readonly float tiltAngle;

    public VehicleCameraAccess(VehicleCamera? camera)
    {
        if (camera is null)
            return;
        followerFeatures = camera.followerFeatures;
        pivotFeatures = camera.pivotFeatures;
        impactShaking = camera.impactShaking;
        impactAxes = camera.ImpactAxes;
        isPivotCamera = camera.type == VehicleCamera.CameraType.Pivot;
        pivotPoint = camera.PivotPoint;
        orbitInterval = camera.orbitInterval;
        fieldOfViewInterval = camera.FieldOfViewInterval;
        shakeSpeedInterval = camera.ShakeSpeedInterval;
        invertXOrbit = camera.invertXOrbit;
        invertYOrbit = camera.invertYOrbit;
        invertTiltAngle = camera.invertTiltAngle;
        orbitUsingMouseButton = camera.orbitUsingMouseButton;
        orbitMouseButton = camera.orbitMouseButton;
        skipDistantOrbit = camera.skipDistantOrbit;
        orbitSkipAngle = camera.OrbitSkipAngle;
        orbitTimeout = camera.OrbitTimeout;
        tiltAngle = camera.TiltAngle;
    }

    public static implicit operator VehicleCameraAccess(VehicleCamera? camera) => new(camera);

    public bool HasFollowerFeature(VehicleCamera.FollowerFeature feature) => !isPivotCamera && (followerFeatures & feature) == feature;

    public bool HasPivotFeature(VehicleCamera.PivotFeature feature) => isPivotCamera && (pivotFeatures & feature) == feature;

    /// <summary>Checks a feature that both kinds of cameras have.</summary>
    public bool Has(VehicleCamera.FollowerFeature follower, VehicleCamera.PivotFeature pivot) =>
        HasFollowerFeature(follower) || HasPivotFeature(pivot);
}
