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
    [Runtime] public VirtualCamera? Shown { get; private set; }

    protected internal override void OnLateFrame()
    {
        Shown = VirtualCamera.Choose(Channel);
        if (!Shown) return;
        Transform.SetPositionAndRotation(Shown.Transform.Position, Shown.Transform.Rotation);
        if (GetComponent<Camera>() is { } camera) camera.FieldOfView = Shown.FieldOfView;
    }
}
