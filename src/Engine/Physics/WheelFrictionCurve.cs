namespace ZarnEngine;

/// <summary>
/// Friction of a tire as a function of its slip. It rises to a maximum, the extremum, falls to the asymptote, and is constant from there
/// on. A slip of 1 is a full slide. The force is value × stiffness × load.
/// </summary>
public struct WheelFrictionCurve(float extremumSlip, float extremumValue, float asymptoteSlip, float asymptoteValue, float stiffness = 1f)
{
    public float ExtremumSlip = extremumSlip;
    public float ExtremumValue = extremumValue;
    public float AsymptoteSlip = asymptoteSlip;
    public float AsymptoteValue = asymptoteValue;
    public float Stiffness = stiffness;

    public static WheelFrictionCurve Default => new(0.2f, 1f, 0.5f, 0.75f);

    /// <summary>Returns the friction at a given slip. The curve is steepest at zero and level at the extremum.</summary>
    public readonly float Evaluate(float slip)
    {
        slip = MathF.Abs(slip);
        return Grip(slip / SafeExtremumSlip) * slip / SafeExtremumSlip;
    }

    /// <summary>
    /// Returns the friction divided by the slip, with the slip in multiples of <see cref="ExtremumSlip"/>. Implicit integration needs this
    /// form, because it is finite even without slip.
    /// </summary>
    internal readonly float Grip(float slips)
    {
        if (slips < 1f)
            return ExtremumValue * (2f - slips) * Stiffness;
        var span = AsymptoteSlip / SafeExtremumSlip - 1f;
        var t = span > 0f ? MathF.Min((slips - 1f) / span, 1f) : 1f;
        t = t * t * (3f - 2f * t);
        return (ExtremumValue + (AsymptoteValue - ExtremumValue) * t) * Stiffness / slips;
    }

    internal readonly float SafeExtremumSlip => MathF.Max(ExtremumSlip, 0.01f);
    internal readonly float Peak => MathF.Max(ExtremumValue, AsymptoteValue) * Stiffness;
}
