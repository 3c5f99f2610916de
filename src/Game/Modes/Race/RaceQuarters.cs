using System.Numerics;

namespace ZarnStudios;

/// <summary>Divides a race's road into four parts of equal length, by which the server checks who has driven it.</summary>
sealed class RaceQuarters
{
    public const int Count = 4;

    /// <summary>Distance from the road, in meters, beyond which a car isn't racing.</summary>
    const float MaxDistance = 60f;

    readonly IReadOnlyList<Vector3> line;

    /// <summary>Distance of each point along the lap, in meters, and finally the length of the lap.</summary>
    readonly float[] distances;

    readonly float finish;

    /// <param name="line">Points along one lap, in driving order.</param>
    /// <param name="finish">Position of the finish line, which lies in the first quarter.</param>
    public RaceQuarters(IReadOnlyList<Vector3> line, int laps, Vector3 finish)
    {
        this.line = line;
        distances = new float[line.Count + 1];
        for (var i = 0; i < line.Count; i++)
            distances[i + 1] = distances[i] + Vector3.Distance(line[i], line[(i + 1) % line.Count]);
        All = laps * Count + 1;
        this.finish = DistanceAt(finish) ?? 0f;
    }

    /// <summary>
    /// Number of quarters that a car has to enter to finish the race. The finish line lies in the first quarter, which therefore counts
    /// once more.
    /// </summary>
    public int All { get; }

    /// <summary>In meters.</summary>
    public float Length => distances[^1] / Count;

    /// <summary>Returns the distance along the lap, in meters, or null away from the road.</summary>
    public float? DistanceAt(Vector3 position)
    {
        float? found = null;
        var minDistance = MaxDistance * MaxDistance;
        for (var i = 0; i < line.Count; i++)
        {
            var (point, share) = PathManager.ProjectPointOnSegment(line[i], line[(i + 1) % line.Count], position);
            if (Vector3.DistanceSquared(point, position) is var distance && distance < minDistance)
            {
                found = float.Lerp(distances[i], distances[i + 1], share);
                minDistance = distance;
            }
        }
        return found;
    }

    public int QuarterAt(float distance) => Math.Min((int)(distance / Length), Count - 1);

    /// <summary>Returns how much of the race lies behind a car, from 0 at the start to 1 at the finish.</summary>
    /// <param name="laps">Completed laps.</param>
    public float ShareAt(int laps, float distance) => (laps * distances[^1] + distance - finish) / ((All - 1) * Length);
}
