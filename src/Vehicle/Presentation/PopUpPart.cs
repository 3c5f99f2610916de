namespace Rigwork.Base;

/// <summary>A part of the body that swings open while a lamp in it is wanted; the lamp shines when it is up.</summary>
[CallOrder(40)]
public sealed class PopUpPart : Component
{
    /// <summary>The share of its way that counts as arrived, a little earlier than its end.</summary>
    const float Enough = 0.95f;
    const float Seconds = 0.7f;

    /// <summary>Degrees that it turns from its closed place.</summary>
    public Vector3 OpenAngles;

    [Runtime]
    Quaternion closed;

    [Runtime]
    float openness;

    /// <summary>By one of its lamps, in this frame.</summary>
    [Runtime]
    bool isWanted;

    public bool IsOpen => openness >= Enough;

    public void Ask() => isWanted = true;

    protected override void OnCreated() => closed = Transform.LocalRotation;

    /// <summary>After all lamps have asked.</summary>
    protected override void OnLateFrame()
    {
        var next = Utility.Clamp01(openness + (isWanted ? 1f : -1f) * Time.Delta / Seconds);
        isWanted = false;
        if (next == openness)
            return;
        openness = next;
        Transform.LocalRotation = closed * Rotations.FromEuler(OpenAngles * openness);
    }
}
