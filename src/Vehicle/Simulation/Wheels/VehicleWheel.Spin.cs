namespace Rigwork.Core;

/// <remarks>
/// Spinning and locked wheels. Another player's car only rolls along here, without engine and brakes. Its wheels turn and slip as that
/// player's game reports, so that everybody sees and hears a burnout.
/// </remarks>
public partial class VehicleWheel
{
    /// <summary>Forward slip up to which a tire rolls without visible smoke or marks.</summary>
    const float MinSpinSlip = 0.15f;

    /// <summary>Minimum speed, in m/s, that is used for the slip. It keeps the value of a car at a standstill calm.</summary>
    const float MinSlipSpeed = 1f;

    /// <summary>Rotational speed for effects, read late in the frame, in revolutions per minute.</summary>
    [Runtime]
    public float LateRPM { get; private set; }

    /// <summary>RPM by which the wheel turns faster than it would roll. Negative if it locks; 0 while the tire grips.</summary>
    internal float Spin =>
        vehicleInstance is { rigidbody: { } body } && MathF.Abs(hitInfo.ForwardSlip) > MinSpinSlip
            ? RPM - RPMAt(Vector3.Dot(body.VelocityAt(hitInfo.Point), hitInfo.ForwardDirection))
            : 0f;

    /// <param name="speed">In m/s.</param>
    float RPMAt(float speed) => speed / MathF.Max(CurrentRadius, 0.01f) * (60f / MathF.Tau);

    void ReadLateSpin()
    {
        LateRPM = wheelCollider!.Rpm;
        if (vehicleInstance!.reported is not { } report)
            return;
        var spin = isFront ? report.FrontSpin : report.RearSpin;
        var rolling = report.WheelRPM - report.FrontSpin;
        LateRPM = rolling + spin;
        if (lateHitInfo.Collider)
            lateHitInfo.ForwardSlip = spin / MathF.Max(MathF.Max(MathF.Abs(LateRPM), MathF.Abs(rolling)), RPMAt(MinSlipSpeed));
    }
}
