namespace ZarnEngine;

/// <summary>
/// Slip to friction: up to the extremum, down to the asymptote, flat beyond. Slip 1 is a full slide;
/// value × stiffness × load = force.
/// </summary>
public struct WheelFrictionCurve(float extremumSlip, float extremumValue, float asymptoteSlip, float asymptoteValue, float stiffness = 1f)
{
    public float ExtremumSlip = extremumSlip, ExtremumValue = extremumValue;
    public float AsymptoteSlip = asymptoteSlip, AsymptoteValue = asymptoteValue;
    public float Stiffness = stiffness;

    public static WheelFrictionCurve Default => new(0.2f, 1f, 0.5f, 0.75f);
}
