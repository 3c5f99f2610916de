using System.Numerics;

namespace ZarnStudios;

/// <summary>Divides a race's road into four parts of equal length, by which the server checks who has driven it.</summary>
/// <param name="line">Points along one lap, in driving order.</param>
sealed class RaceQuarters(IReadOnlyList<Vector3> line, int laps)
{
    public const int Count = 4;

    /// <summary>Distance from the road, in meters, beyond which a car isn't racing.</summary>
    const float MaxDistance = 60f;

    readonly int[] quarters = Divide(line);

    /// <summary>
    /// Number of quarters that a car has to enter to finish the race. The finish line lies in the first quarter, which therefore counts
    /// once more.
    /// </summary>
    public int All => laps * Count + 1;

    public float Length { get; } = LengthOf(line) / Count;

    /// <summary>Returns the index of the quarter, from 0, or −1 away from the road.</summary>
    public int Of(Vector3 position)
    {
        var (nearest, minDistance) = (-1, MaxDistance * MaxDistance);
        for (var i = 0; i < line.Count; i++)
        {
            var (point, _) = PathManager.ProjectPointOnSegment(line[i], line[(i + 1) % line.Count], position);
            if (Vector3.DistanceSquared(point, position) is var distance && distance < minDistance)
            {
                nearest = i;
                minDistance = distance;
            }
        }
        return nearest < 0 ? -1 : quarters[nearest];
    }

    static float LengthOf(IReadOnlyList<Vector3> line) =>
        Enumerable.Range(0, line.Count).Sum(i => Vector3.Distance(line[i], line[(i + 1) % line.Count]));

    static int[] Divide(IReadOnlyList<Vector3> line)
    {
        var (along, all, quarters) = (0f, LengthOf(line), new int[line.Count]);
        for (var i = 0; i < line.Count; i++)
        {
            quarters[i] = (int)(Count * along / all);
            along += Vector3.Distance(line[i], line[(i + 1) % line.Count]);
        }
        return quarters;
    }
}
