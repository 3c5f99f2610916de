namespace Rigwork.AI;

/// <summary>A cubic curve, given by four points or vectors.</summary>
public interface ICurve : ISpline
{
    /// <summary>
    /// Where on the curve a distance lies. Entry i of the table is the length up to (i + 1) / n; what lies before the start or
    /// beyond the end is told as a share of the length.
    /// </summary>
    static float InverseDistance(float distance, ReadOnlySpan<float> table)
    {
        var total = table[^1];
        if (!(distance > 0f && distance < total))
            return distance / total;
        var next = table.BinarySearch(distance);
        if (next < 0)
            next = ~next;
        var before = next == 0 ? 0f : table[next - 1];
        return (next + (distance - before) / (table[next] - before)) / table.Length;
    }
}
