namespace Utilities;

public static partial class Utility
{
    /// <summary>A stored range. Unless the borders may be overridden, min can't exceed max.</summary>
    public struct Interval : IEquatable<Interval>
    {
        public float min;
        public float max;
        public bool overrideBorders;
        public bool clampToZero;

        public Interval(float min, float max, bool overrideBorders = false, bool clampToZero = false)
        {
            this.min = Limit(min, clampToZero ? 0f : float.NegativeInfinity, overrideBorders ? float.PositiveInfinity : max);
            this.max = AtLeast(float.IsNaN(max) ? float.PositiveInfinity : max, overrideBorders ? float.NegativeInfinity : min);
            this.overrideBorders = overrideBorders;
            this.clampToZero = clampToZero;
        }

        public Interval(Interval interval) => this = interval;

        public float Min
        {
            readonly get => min;
            set => min = Limit(value, float.NegativeInfinity, overrideBorders ? float.PositiveInfinity : max);
        }

        public float Max
        {
            readonly get => max;
            set => max = AtLeast(float.IsNaN(value) ? float.PositiveInfinity : value, overrideBorders ? float.NegativeInfinity : min);
        }

        public bool OverrideBorders
        {
            readonly get => overrideBorders;
            set
            {
                if (!value)
                {
                    min = Limit(min, ClampToZero ? 0f : float.NegativeInfinity, max);
                    max = AtLeast(max, min);
                }
                overrideBorders = value;
            }
        }

        public bool ClampToZero
        {
            readonly get => overrideBorders && clampToZero;
            set
            {
                clampToZero = value;
                OverrideBorders = overrideBorders;
            }
        }

        public readonly float Lerp(float time, bool clamped = true) =>
            clamped ? Utility.Lerp(min, max, time) : LerpUnclamped(min, max, time);

        public readonly float InverseLerp(float value, bool clamped = true) =>
            clamped ? Utility.InverseLerp(min, max, value) : InverseLerpUnclamped(min, max, value);

        public readonly bool Equals(Interval other) =>
            min == other.min && max == other.max && overrideBorders == other.overrideBorders && clampToZero == other.clampToZero;

        public override readonly bool Equals(object? other) => other is Interval interval && Equals(interval);

        public override readonly int GetHashCode() => HashCode.Combine(min, max, overrideBorders, clampToZero);

        public static bool operator ==(Interval a, Interval b) => a.Equals(b);

        public static bool operator !=(Interval a, Interval b) => !a.Equals(b);
    }

    public readonly record struct IntervalInt
    {
        public readonly int min;
        public readonly int max;
        public readonly bool overrideBorders;
        public readonly bool clampToZero;

        public IntervalInt(float min, float max, bool overrideBorders = false, bool clampToZero = false)
        {
            var exact = new Interval(min, max, overrideBorders, clampToZero);
            (this.min, this.max) = (Truncate(exact.min), Truncate(exact.max));
            this.overrideBorders = overrideBorders;
            this.clampToZero = clampToZero;
        }

        public int Min => min;
        public int Max => max;

        static int Truncate(float value) => float.IsInfinity(value) ? int.MinValue : (int)value;
    }

    /// <summary>Two ranges. The ends of each can be given in any order.</summary>
    public record struct Interval2
    {
        public Interval x;
        public Interval y;

        public Interval2(float xMin, float xMax, float yMin, float yMax)
        {
            x = new(MathF.Min(xMin, xMax), MathF.Max(xMin, xMax));
            y = new(MathF.Min(yMin, yMax), MathF.Max(yMin, yMax));
        }
    }

    /// <summary>A range from a to b, upward or downward.</summary>
    public record struct SimpleInterval(float a, float b)
    {
        public float a = a;
        public float b = b;

        public SimpleInterval(Interval interval)
            : this(interval.min, interval.max) { }

        public readonly float LerpUnclamped(float time) => Utility.LerpUnclamped(a, b, time);

        public readonly float InverseLerp(float value) => Utility.InverseLerp(a, b, value);
    }
}
