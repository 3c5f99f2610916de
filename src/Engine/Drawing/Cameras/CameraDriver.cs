using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Shows the enabled virtual camera of highest priority, among equals the one enabled last. While it is off, the game
/// moves the camera itself.
/// </summary>
[CallOrder(60)]
public sealed class CameraDriver : Component
{
    /// <summary>Only virtual cameras of the same channel are shown.</summary>
    public int Channel { get; set; }

    /// <summary>How long a change from one virtual camera to another lasts; 0 cuts.</summary>
    public float BlendSeconds { get; set; }

    /// <summary>The one that is shown now.</summary>
    [Runtime]
    public VirtualCamera? Shown { get; private set; }

    /// <summary>0 at the beginning of a change, 1 when it is over.</summary>
    [Runtime]
    float blend = 1f;

    [Runtime]
    (Vector3 Position, Quaternion Rotation, float FieldOfView) before;

    [Runtime]
    Camera? ownCamera;

    protected internal override void OnCreated() => ownCamera = GetComponent<Camera>();

    /// <summary>What was shown before is long ago.</summary>
    protected internal override void OnDisabled() => Shown = null;

    protected internal override void OnLateFrame()
    {
        var best = Choose();
        if (!best)
            return;
        if (!ReferenceEquals(best, Shown))
            Change(best);
        var source = best.Source;
        source.Arrive();
        var (position, rotation, fieldOfView) = (source.Transform.Position, source.Transform.Rotation, source.FieldOfView);
        if (blend < 1f)
        {
            blend = MathF.Min(blend + Time.Delta / BlendSeconds, 1f);
            var share = Easings.InOutSine(blend);
            position = Vector3.Lerp(before.Position, position, share);
            rotation = Quaternion.Slerp(before.Rotation, rotation, share);
            fieldOfView = float.Lerp(before.FieldOfView, fieldOfView, share);
        }
        Transform.SetPositionAndRotation(position, rotation);
        if (ownCamera)
            ownCamera.FieldOfView = fieldOfView;
    }

    void Change(VirtualCamera to)
    {
        blend = Shown is null || BlendSeconds <= 0f ? 1f : 0f;
        before = (Transform.Position, Transform.Rotation, ownCamera ? ownCamera.FieldOfView : to.FieldOfView);
        Shown = to;
    }

    VirtualCamera? Choose()
    {
        VirtualCamera? best = null;
        foreach (var one in Game.Current.Drawing.VirtualCameras)
            if (one.Channel == Channel && (best is null || one.Priority >= best.Priority))
                best = one;
        return best;
    }
}
