namespace Rigwork.AI;

/// <summary>What all curves share: direction, bend and points at even distances.</summary>
public static partial class VehicleAIExtensions
{
    /// <summary>How far along a curve its direction is read where it stands still, as on an anchor with its control point.</summary>
    const float LittleFurther = 0.001f;

    /// <summary>The way ahead, of length 1.</summary>
    public static Vector3 Tangent<T>(this T curve, float t)
        where T : ISpline
    {
        var velocity = curve.Velocity(t);
        if (velocity.LengthSquared() < 1e-12f)
            velocity = curve.Velocity(t < 0.5f ? t + LittleFurther : t - LittleFurther);
        return velocity.LengthSquared() < 1e-12f ? Vector3.Zero : Vector3.Normalize(velocity);
    }

    public static Vector3 Normal<T>(this T curve, float t, Vector3 up)
        where T : ISpline => Vector3.Cross(curve.Tangent(t), up);

    /// <summary>1 over the radius; positive turns right.</summary>
    public static float Kappa<T>(this T curve, float t)
        where T : ISpline
    {
        var velocity = curve.Velocity(t);
        var speed = velocity.Length();
        return speed <= float.Epsilon * 8f
            ? float.PositiveInfinity
            : Determinant(velocity, curve.Acceleration(t)) / (speed * speed * speed);
    }

    public static float Radius<T>(this T curve, float t)
        where T : ISpline => RadiusOf(curve.Kappa(t));

    internal static float RadiusOf(float kappa) => Utility.Approximately(kappa, 0f) ? float.PositiveInfinity : 1f / kappa;

    public static float Determinant(Vector3 a, Vector3 b)
    {
        var cross = Vector3.Cross(a, b);
        return cross.X + cross.Y + cross.Z;
    }

    // ---- Distances ----

    /// <summary>Entry i is the length up to t = (i + 1) / n.</summary>
    public static float[] DistanceTable<T>(this T curve, int samples)
        where T : ICurve
    {
        var table = new float[samples];
        curve.DistanceTable(table);
        return table;
    }

    internal static void DistanceTable<T>(this T curve, Span<float> table)
        where T : ICurve
    {
        var (length, last) = (0f, curve.Evaluate(0f));
        for (var i = 0; i < table.Length; i++)
        {
            var next = curve.Evaluate((i + 1f) / table.Length);
            table[i] = length += Vector3.Distance(last, next);
            last = next;
        }
    }

    public static float Length<T>(this T curve, int samples)
        where T : ICurve => curve.DistanceTable(samples)[^1];

    /// <summary>
    /// Adds a point every so many metres, the first after <paramref name="distance"/>. That is left as what the next curve has
    /// to begin with, so that the spacing goes on over the joint.
    /// </summary>
    public static void GetSpacedPoints<T>(
        this T curve,
        float approximateSpace,
        ReadOnlySpan<float> table,
        List<SpacedCurvePoint> points,
        ref float distance
    )
        where T : ICurve
    {
        for (; distance < table[^1]; distance += approximateSpace)
        {
            var t = ICurve.InverseDistance(distance, table);
            points.Add(new(curve.GetPoint(t), t));
        }
        distance -= table[^1];
    }

    /// <summary>The points of one curve alone.</summary>
    public static void GetSpacedPoints<T>(
        this T curve,
        float approximateSpace,
        ReadOnlySpan<float> table,
        List<SpacedCurvePoint> points,
        bool addLastPoint
    )
        where T : ICurve
    {
        var distance = 0f;
        curve.GetSpacedPoints(approximateSpace, table, points, ref distance);
        if (addLastPoint)
            points.Add(new(curve.GetPoint(1f), 1f));
    }
}
