namespace Utilities;

public static partial class Utility
{
    const float MinDirectionLength = 1e-5f;

    public static Vector2 LerpUnclamped(Vector2 a, Vector2 b, float t) => a + (b - a) * t;

    public static Vector2 Lerp(Vector2 a, Vector2 b, float t) => LerpUnclamped(a, b, Clamp01(t));

    public static Vector3 LerpUnclamped(Vector3 a, Vector3 b, float t) => a + (b - a) * t;

    public static Vector3 Lerp(Vector3 a, Vector3 b, float t) => LerpUnclamped(a, b, Clamp01(t));

    /// <summary>Interpolates along the shorter arc.</summary>
    public static Quaternion LerpUnclamped(Quaternion a, Quaternion b, float t)
    {
        if (Quaternion.Dot(a, b) < 0f)
            b = -b;
        return Quaternion.Normalize(a + (b - a) * t);
    }

    public static Quaternion Lerp(Quaternion a, Quaternion b, float t) => LerpUnclamped(a, b, Clamp01(t));

    /// <summary>Returns where a point's projection lies on the line through a and b: 0 at a, 1 at b.</summary>
    public static float InverseLerpUnclamped(Vector3 a, Vector3 b, Vector3 t) => Vector3.Dot(t - a, b - a) / Vector3.Dot(b - a, b - a);

    public static float InverseLerp(Vector3 a, Vector3 b, Vector3 t) => Clamp01(InverseLerpUnclamped(a, b, t));

    public static float Distance(Vector3 a, Vector3 b) => Vector3.Distance(a, b);

    public static float DistanceSqr(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b);

    /// <summary>Returns zero if the points coincide.</summary>
    public static Vector3 Direction(Vector3 origin, Vector3 destination)
    {
        var offset = destination - origin;
        var length = offset.Length();
        return length > MinDirectionLength ? offset / length : Vector3.Zero;
    }

    public static Vector3 DirectionUnNormalized(Vector3 origin, Vector3 destination) => destination - origin;

    /// <summary>Returns the direction to the right of a forward direction.</summary>
    public static Vector3 DirectionRight(Vector3 forward, Vector3 up) =>
        Vector3.Transform(forward, new Quaternion(up * 0.70710677f, 0.70710677f));

    /// <summary>Returns 0 for components whose divisor is 0.</summary>
    public static Vector3 Divide(Vector3 a, Vector3 b) =>
        new(b.X == 0f ? 0f : a.X / b.X, b.Y == 0f ? 0f : a.Y / b.Y, b.Z == 0f ? 0f : a.Z / b.Z);

    public static Vector3 Divide(Vector3 vector, float divider) => divider == 0f ? Vector3.Zero : vector / divider;

    public static Vector3 Multiply(Vector3 a, Vector3 b) => a * b;

    public static Vector3 Average(Vector3 a, Vector3 b) => (a + b) * 0.5f;

    public static Vector3 Average(Vector3 a, Vector3 b, Vector3 c) => (a + b + c) / 3f;

    /// <summary>Returns zero if there are no vectors.</summary>
    public static Vector3 Average(params ReadOnlySpan<Vector3> vectors)
    {
        var sum = Vector3.Zero;
        foreach (var vector in vectors)
            sum += vector;
        return Divide(sum, vectors.Length);
    }

    public static Vector3 RandomInUnitSphere()
    {
        while (true)
        {
            var point = new Vector3(Game.Random.NextSingle(), Game.Random.NextSingle(), Game.Random.NextSingle()) * 2f - Vector3.One;
            if (point.LengthSquared() <= 1f)
                return point;
        }
    }

    public static Vector3 PointWorldToLocal(Vector3 worldPoint, Vector3 parentPosition, Quaternion parentRotation, Vector3 parentScale) =>
        Divide(Vector3.Transform(worldPoint - parentPosition, Quaternion.Inverse(parentRotation)), parentScale);

    public static Vector3 PointLocalToWorld(Vector3 localPoint, Vector3 parentPosition, Quaternion parentRotation, Vector3 parentScale) =>
        parentPosition + Vector3.Transform(localPoint * parentScale, parentRotation);

    /// <summary>Returns whether two line segments cross, seen from above. The height of the intersection is always 0.</summary>
    public static bool FindIntersection(Vector3 p1, Vector3 p2, Vector3 p3, Vector3 p4, out Vector3 intersection)
    {
        intersection = Vector3.Zero;
        Vector3 d1 = p2 - p1;
        Vector3 d2 = p4 - p3;
        Vector3 c = p3 - p1;
        var cross = d1.X * d2.Z - d1.Z * d2.X;
        if (cross == 0f)
            return false;
        if ((d1.Z * c.X - d1.X * c.Z) / cross is not (>= 0f and <= 1f))
            return false;
        var t = (c.X * d2.Z - c.Z * d2.X) / cross;
        if (t is not (>= 0f and <= 1f))
            return false;
        intersection = new(p1.X + d1.X * t, 0f, p1.Z + d1.Z * t);
        return true;
    }
}
