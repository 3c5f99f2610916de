namespace Rigwork.Core;

/// <summary>Echoes inside its volume.</summary>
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

    /// <summary>How much further than its volume it is heard, at least 1.</summary>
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
        // A place is often there before any ears.
        else
            Restart();
    }

    /// <summary>An echo reaches equally far on all sides, a box doesn't: so it reaches as far as the box does towards the ears.</summary>
    public void RefreshZoneSize()
    {
        if (ReverbZone is not { } reverb)
            return;
        var reach =
            Shape == ZoneShape.Sphere ? SphereRadius
            : Listener ? ReachTowards(Listener.Transform.Position)
            : LargestOf(Transform.LossyScale) / 2f;
        (reverb.MinDistance, reverb.MaxDistance) = (reach, reach * maxZoneDistanceMultiplier);
    }

    float ReachTowards(Vector3 ears)
    {
        var nearest = Vector3.Clamp(Transform.InverseTransformPoint(ears), new(-0.5f), new(0.5f));
        return Vector3.Distance(Transform.Position, Transform.TransformPoint(nearest));
    }
}
