namespace Rigwork.Core;

/// <summary>The hitch of a towing vehicle. Trailers detect it by a trigger sphere, which <see cref="Restart"/> adds.</summary>
public partial class VehicleTrailerLink : ToolkitBehaviourExtension<Vehicle>
{
    const string DetectorName = "_TrailerDetector";

    [Runtime]
    public VehicleTrailer? ConnectedTrailer;
    Vector3 linkPoint;
    float linkRadius = 0.25f;

    public Vehicle? VehicleInstance => Base;

    /// <summary>In the local space of the towing vehicle's chassis.</summary>
    public Vector3 LinkPoint
    {
        get => linkPoint;
        set
        {
            linkPoint = value;
            if (GetTrailerDetector() is { } detector)
                detector.Transform.LocalPosition = value;
        }
    }

    /// <summary>In meters.</summary>
    public float LinkRadius
    {
        get => linkRadius;
        set
        {
            linkRadius = MathF.Max(value, 0f);
            if (GetTrailerDetector() is { } detector)
                detector.Radius = linkRadius;
        }
    }

    public Vector3 WorldPoint => (ChassisTransform is { } chassis ? chassis : Transform).TransformPoint(linkPoint);

    Transform? ChassisTransform => VehicleInstance is { } vehicle && vehicle.Chassis is { } chassis ? chassis.Transform : null;

    public void Restart()
    {
        Awaken = false;
        Initialize();
        if (HasInternalErrors || !IsSetupDone || VehicleInstance is not { IsActiveAndEnabled: true })
            return;
        AddTrailerDetector();
        Awaken = true;
    }

    public void Initialize() => RemoveTrailerDetector();

    public SphereCollider? GetTrailerDetector() =>
        ChassisTransform is { } chassis && chassis.Find(DetectorName) is { } detector ? detector.GetComponent<SphereCollider>() : null;

    /// <summary>Adds the detector if it's missing. Returns whether it was added.</summary>
    public bool AddTrailerDetector()
    {
        if (ChassisTransform is not { } chassis || GetTrailerDetector())
            return false;
        var detector = new SceneObject(DetectorName, chassis) { Layer = Settings.vehiclesLayer };
        detector.Transform.LocalPosition = linkPoint;
        detector.AddComponent<SphereCollider>(c =>
        {
            c.IsTrigger = true;
            c.Radius = linkRadius;
        });
        return true;
    }

    public void RemoveTrailerDetector()
    {
        if (GetTrailerDetector() is { } detector)
            DestroyNow(detector.SceneObject);
    }
}
