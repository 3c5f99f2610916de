namespace Utilities;

/// <summary>
/// Math functions for the whole toolkit. Clamping NaN returns the upper bound, halves round to the nearest even number, and floats count as
/// equal within a relative tolerance of 1e-6.
/// </summary>
public static partial class Utility
{
    public enum Precision
    {
        Simple,
        Advanced,
    }

    public enum Axis3
    {
        X,
        Y,
        Z,
    }

    const float MinTolerance = 8f * float.Epsilon;

    /// <summary>Length of the current physics step or frame, in seconds.</summary>
    public static float DeltaTime => Time.Delta;

    public static bool Approximately(float a, float b) =>
        MathF.Abs(a - b) < AtLeast(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), MinTolerance);

    public static float Limit(float value, float min, float max) => AtLeast(value < max ? value : max, min);

    /// <summary>Returns the minimum for NaN.</summary>
    public static float AtLeast(float value, float min) => value > min ? value : min;

    public static float Clamp01(float number) => Limit(number, 0f, 1f);

    public static float Round(float number, uint decimals)
    {
        var scale = MathF.Pow(10f, decimals);
        return MathF.Round(number * scale) / scale;
    }

    public static Vector3 Round(Vector3 vector, uint decimals) =>
        new(Round(vector.X, decimals), Round(vector.Y, decimals), Round(vector.Z, decimals));

    public static int BoolToNumber(bool condition) => condition ? 1 : 0;

    /// <summary>Returns true above one half; negative numbers are false.</summary>
    public static bool NumberToBool(float number) => MathF.Round(number) >= 1f;

    public static bool IsDownFromLastState(bool current, bool last) => current && !last;

    public static bool IsDownFromLastState(float current, float last) => IsDownFromLastState(NumberToBool(current), NumberToBool(last));

    public static bool IsUpFromLastState(bool current, bool last) => !current && last;

    public static bool IsUpFromLastState(float current, float last) => IsUpFromLastState(NumberToBool(current), NumberToBool(last));

    public static float LerpUnclamped(float a, float b, float t) => a + (b - a) * t;

    public static float Lerp(float a, float b, float t) => LerpUnclamped(a, b, Clamp01(t));

    public static float InverseLerpUnclamped(float a, float b, float t) => (t - a) / (b - a);

    /// <summary>If a equals b, returns 0 below that value and 1 from there on.</summary>
    public static float InverseLerp(float a, float b, float t) => Clamp01(InverseLerpUnclamped(a, b, t));

    /// <summary>Moves by at most <paramref name="step"/> and never past the target.</summary>
    public static float MoveTowards(float from, float to, float step) =>
        MathF.Abs(to - from) <= step ? to : from + MathF.CopySign(step, to - from);

    public static float Average(float a, float b) => (a + b) * 0.5f;

    public static float Average(float a, float b, float c) => (a + b + c) / 3f;

    public static float Max(float a, float b, float c) => MathF.Max(MathF.Max(a, b), c);

    public static float Max(float a, float b, float c, float d, float e, float f) => MathF.Max(Max(a, b, c), Max(d, e, f));

    // ---- Layer masks ----

    public static bool MaskHasLayer(int mask, int layer) => (mask & 1 << layer) != 0;

    public static int ExclusiveMask(params ReadOnlySpan<string> layers) => ~Layers.Mask(layers);

    /// <summary>Layers without a name can't be excluded.</summary>
    public static int ExclusiveMask(params ReadOnlySpan<int> layers)
    {
        var mask = 0;
        foreach (var layer in layers)
            mask |= Layers.Mask(Layers.NameOf(layer));
        return ~mask;
    }
}
