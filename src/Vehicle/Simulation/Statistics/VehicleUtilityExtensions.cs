using System.Text.RegularExpressions;

namespace Rigwork.Core;

public static partial class VehicleUtilityExtensions
{
    /// <summary>Evaluates a friction curve as two straight lines and a flat end. The result has the slip's sign.</summary>
    public static float ApproximateEvaluation(this VehicleTireCompound.WheelColliderFrictionCurve curve, float slip)
    {
        var s = MathF.Abs(slip);
        var (near, far) = (MathF.Min(curve.extremumSlip, curve.asymptoteSlip), MathF.Max(curve.extremumSlip, curve.asymptoteSlip));
        float value;
        if (s <= near)
            value = s * curve.extremumValue / near;
        else if (s <= far)
            value = Utility.LerpUnclamped(curve.extremumValue, curve.asymptoteValue, Utility.InverseLerpUnclamped(near, far, s));
        else
            value = curve.asymptoteValue;
        return value * MathF.Sign(slip) * curve.stiffness;
    }

    // ---- Ranges ----

    public static Utility.Interval ToInterval(this Utility.SimpleInterval interval, bool overrideBorders, bool clampToZero) =>
        new(interval.a, interval.b, overrideBorders, clampToZero);

    public static Utility.SimpleInterval ToSimpleInterval(this Utility.Interval interval) => new(interval);

    // ---- Names ----

    /// <summary>Separates words: "maxSteerAngle" becomes "max Steer Angle".</summary>
    public static string SpacePascalCase(this string name) => JoinedWords().Replace(name, " ");

    [GeneratedRegex("(?<=[a-z])(?=[A-Z])")]
    private static partial Regex JoinedWords();

    // ---- Visibility to a camera ----

    public static bool PointInViewport(this Camera camera, Vector3 point)
    {
        var (width, height) = camera.Target ? (camera.Target.Width, camera.Target.Height) : (Screen.Width, Screen.Height);
        var seen = camera.WorldToScreen(point);
        return seen.Z > 0f && seen.X >= 0f && seen.X <= width && seen.Y >= 0f && seen.Y <= height;
    }

    public static bool PointInFrontOfViewport(this Camera camera, Vector3 point) => camera.WorldToScreen(point).Z > 0f;

    public static bool PointBehindViewport(this Camera camera, Vector3 point) => !camera.PointInFrontOfViewport(point);

    // These methods return false if there are no points.

    public static bool AllPointsInViewport(this Camera camera, Vector3[] points) =>
        points.Length > 0 && Array.TrueForAll(points, camera.PointInViewport);

    public static bool AllPointsInFrontOfViewport(this Camera camera, Vector3[] points) =>
        points.Length > 0 && Array.TrueForAll(points, camera.PointInFrontOfViewport);

    public static bool AllPointsBehindViewport(this Camera camera, Vector3[] points) =>
        points.Length > 0 && Array.TrueForAll(points, camera.PointBehindViewport);

    public static bool AnyPointInViewport(this Camera camera, Vector3[] points) => Array.Exists(points, camera.PointInViewport);

    public static bool AnyPointInFrontOfViewport(this Camera camera, Vector3[] points) =>
        Array.Exists(points, camera.PointInFrontOfViewport);

    public static bool AnyPointBehindViewport(this Camera camera, Vector3[] points) => Array.Exists(points, camera.PointBehindViewport);
}
