namespace Rigwork.Core;

/// <summary>A zone with reverb.</summary>
[CallOrder(60)]
public partial class VehicleAudioZone : VehicleZone
{
    public enum AudioZoneType
    {
        Reverb,
    }

    public AudioZoneType zoneType;

    [Runtime]
    ReverbZone? reverbZone;
    float maxZoneDistanceMultiplier = 1.25f;

    public override ZoneType Type => ZoneType.Audio;

    public ReverbZone? ReverbZone
    {
        get
        {
            if (!reverbZone)
                reverbZone = GetComponent<ReverbZone>();
            if (zoneType != AudioZoneType.Reverb)
                DestroyNow(reverbZone);
            else if (!reverbZone)
                reverbZone = SceneObject.AddComponent<ReverbZone>();
            return reverbZone.Alive();
        }
    }

    /// <summary>Maximum distance of the reverb as a multiple of the zone's radius, at least 1.</summary>
    public float MaxZoneDistanceMultiplier
    {
        get => maxZoneDistanceMultiplier;
        set
        {
            maxZoneDistanceMultiplier = Utility.AtLeast(value, 1f);
            if (Awaken)
                RefreshZoneSize();
        }
    }

    public void Restart()
    {
        Awaken = false;
        if (HasInternalErrors || !IsSetupDone || !Listener)
            return;
        RefreshZoneSize();
        Awaken = true;
    }

    protected override void OnLateFrame()
    {
        if (Awaken)
            RefreshZoneSize();
        // Retry until there is a listener, which is often created after the zone.
        else
            Restart();
    }

    /// <summary>
    /// Fits the reverb to the zone. Reverb is always spherical, so in a box its radius is the distance from the center to the point of the
    /// box nearest to the listener.
    /// </summary>
    public void RefreshZoneSize()
    {
        if (ReverbZone is not { } reverb)
            return;
        float reach;
        if (Shape == ZoneShape.Sphere)
            reach = SphereRadius;
        else
            reach = Listener ? ReachToward(Listener.Transform.Position) : LargestOf(Transform.LossyScale) / 2f;
        reverb.MinDistance = reach;
        reverb.MaxDistance = reach * maxZoneDistanceMultiplier;
    }

    float ReachToward(Vector3 ears)
    {
        var nearest = Vector3.Clamp(Transform.InverseTransformPoint(ears), new(-0.5f), new(0.5f));
        return Vector3.Distance(Transform.Position, Transform.TransformPoint(nearest));
    }
}
