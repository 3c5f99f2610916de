namespace Rigwork.Base;

/// <summary>
/// A part of the body that swings open while a lamp in it is needed, like a pop-up headlight. The lamp shines once the part is open.
/// </summary>
[CallOrder(40)]
public sealed class PopUpPart : Component
{
    /// <summary>Share of the movement at which the part counts as open.</summary>
    const float OpenThreshold = 0.95f;

    const float Seconds = 0.7f;

    /// <summary>Rotation from closed to open, as Euler angles in degrees.</summary>
    public Vector3 OpenAngles;

    [Runtime]
    Quaternion closed;

    [Runtime]
    float openShare;

    /// <summary>Whether a lamp has asked for the part to open in this frame.</summary>
    [Runtime]
    bool isWanted;

    public bool IsOpen => openShare >= OpenThreshold;

    public void Ask() => isWanted = true;

    protected override void OnCreated() => closed = Transform.LocalRotation;

    /// <summary>Runs after all lamps have asked.</summary>
    protected override void OnLateFrame()
    {
        var next = Utility.Clamp01(openShare + (isWanted ? 1f : -1f) * Time.Delta / Seconds);
        isWanted = false;
        if (next == openShare)
            return;
        openShare = next;
        Transform.LocalRotation = closed * Rotations.FromEuler(OpenAngles * openShare);
    }
}
