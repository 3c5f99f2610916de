namespace ZarnWorld;

/// <summary>
/// A smooth curve through points that never overshoots them (monotone cubic interpolation). It's constant beyond both ends.
/// </summary>
public sealed class Profile
{
    readonly float[] at;
    readonly float[] values;
    readonly float[] slopes;

    /// <summary>Creates a curve from pairs of (position, value), in any order.</summary>
    public Profile(float[][] points)
    {
        if (points.Length == 0 || points.Any(p => p.Length != 2))
            throw new FormatException("A profile is a list of [position, value] pairs.");
        var sorted = points.OrderBy(p => p[0]).ToArray();
        at = [.. sorted.Select(p => p[0])];
        values = [.. sorted.Select(p => p[1])];
        slopes = new float[at.Length];
        for (var i = 1; i < at.Length; i++)
            if (at[i] - at[i - 1] < 1e-4f)
                throw new FormatException($"A profile has two points at {at[i]}.");
        for (var i = 1; i < at.Length - 1; i++)
        {
            var (before, after) = (Slope(i - 1), Slope(i));
            // The harmonic mean keeps the curve monotone between its points.
            slopes[i] = before * after <= 0f ? 0f : 2f * before * after / (before + after);
        }
        if (at.Length > 1)
            (slopes[0], slopes[^1]) = (Slope(0), Slope(at.Length - 2));
    }

    float Slope(int i) => (values[i + 1] - values[i]) / (at[i + 1] - at[i]);

    public float this[float position]
    {
        get
        {
            if (position <= at[0])
                return values[0];
            if (position >= at[^1])
                return values[^1];
            var i = 0;
            while (position > at[i + 1])
                i++;
            var width = at[i + 1] - at[i];
            var t = (position - at[i]) / width;
            var (t2, t3) = (t * t, t * t * t);
            return (2f * t3 - 3f * t2 + 1f) * values[i]
                + (t3 - 2f * t2 + t) * width * slopes[i]
                + (3f * t2 - 2f * t3) * values[i + 1]
                + (t3 - t2) * width * slopes[i + 1];
        }
    }
}
