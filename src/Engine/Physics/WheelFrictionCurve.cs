namespace ZarnEngine;

/// <summary>
/// Slip to friction: up to the extremum, down to the asymptote, flat beyond. Slip 1 is a full slide;
/// value × stiffness × load = force.
/// </summary>
public struct WheelFrictionCurve(float extremumSlip, float extremumValue, float asymptoteSlip, float asymptoteValue, float stiffness = 1f)
{
    public float ExtremumSlip = extremumSlip,
        ExtremumValue = extremumValue;
    public float AsymptoteSlip = asymptoteSlip,
        AsymptoteValue = asymptoteValue;
    public float Stiffness = stiffness;

    public static WheelFrictionCurve Default => new(0.2f, 1f, 0.5f, 0.75f);

    /// <summary>Steepest without slip, level at the extremum.</summary>
    public readonly float Evaluate(float slip)
    {
        slip = MathF.Abs(slip);
        return Grip(slip / LeastSlip) * slip / LeastSlip;
    }

    /// <summary>
    /// Friction for each unit of slip, with slip counted in extremum slips: finite without any slip, which is what
    /// a solver needs that looks ahead.
    /// </summary>
    internal readonly float Grip(float slips)
    {
        if (slips < 1f)
            return ExtremumValue * (2f - slips) * Stiffness;
        var span = AsymptoteSlip / LeastSlip - 1f;
        var t = span > 0f ? MathF.Min((slips - 1f) / span, 1f) : 1f;
        t = t * t * (3f - 2f * t);
        return (ExtremumValue + (AsymptoteValue - ExtremumValue) * t) * Stiffness / slips;
    }

    internal readonly float LeastSlip => MathF.Max(ExtremumSlip, 0.01f);
    internal readonly float Peak => MathF.Max(ExtremumValue, AsymptoteValue) * Stiffness;
}
