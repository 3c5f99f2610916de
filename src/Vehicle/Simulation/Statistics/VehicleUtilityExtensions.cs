namespace Rigwork.Core;

public static class VehicleUtilityExtensions
{
    /// <summary>A friction curve read as two straight lines and a flat end; the sign follows the slip's.</summary>
    public static float ApproximateEvaluation(this VehicleTireCompound.WheelColliderFrictionCurve curve, float slip)
    {
        var s = MathF.Abs(slip);
        var (near, far) = (MathF.Min(curve.extremumSlip, curve.asymptoteSlip), MathF.Max(curve.extremumSlip, curve.asymptoteSlip));
        var value = s <= near ? s * curve.extremumValue / near
            : s <= far ? Utility.LerpUnclamped(curve.extremumValue, curve.asymptoteValue, Utility.InverseLerpUnclamped(near, far, s))
            : curve.asymptoteValue;
        return value * MathF.Sign(slip) * curve.stiffness;
    }
}
