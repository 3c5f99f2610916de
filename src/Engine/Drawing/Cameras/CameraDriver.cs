using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Shows the enabled virtual camera with the highest priority; among equals, the one enabled last. While this component is disabled, the
/// game moves the camera itself.
/// </summary>
[CallOrder(60)]
public sealed class CameraDriver : Component
{
    /// <summary>Only virtual cameras of this channel are shown.</summary>
    public int Channel { get; set; }

    /// <summary>Duration of the blend from one virtual camera to the next. If it's 0, the view changes at once.</summary>
    public float BlendSeconds { get; set; }

    /// <summary>The virtual camera being shown.</summary>
    [Runtime]
    public VirtualCamera? Shown { get; private set; }

    /// <summary>Progress of the blend, from 0 to 1.</summary>
    [Runtime]
    float blend = 1f;

    [Runtime]
    (Vector3 Position, Quaternion Rotation, float FieldOfView) before;

    [Runtime]
    Camera? ownCamera;

    protected internal override void OnCreated() => ownCamera = GetComponent<Camera>();

    /// <summary>Makes the next virtual camera start with a cut, because the last view is outdated.</summary>
    protected internal override void OnDisabled() => Shown = null;

    /// <summary>
    /// Moves the camera to its view at once. Call this for a driver that asynchronous code has created, or the first picture is taken from
    /// the world's origin.
    /// </summary>
    public void ShowNow() => OnLateFrame();

    protected internal override void OnLateFrame()
    {
        var best = Choose();
        if (!best)
            return;
        if (!ReferenceEquals(best, Shown))
            Change(best);
        best.Arrive(); // A group chooses its shot.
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
