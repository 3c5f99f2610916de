using System.Numerics;

namespace ZarnWorld;

/// <summary>A lane on which cars follow each other: along one side of a street, or a turn across a junction.</summary>
public sealed class TrafficLane
{
    /// <summary>Approximate distance between two samples, in meters.</summary>
    const float WantedSpacing = 2.5f;

    /// <summary>Comfortable lateral acceleration, in m/s². Limits the speed in bends.</summary>
    const float MaxLateralAcceleration = 3.2f;

    readonly Vector3[] positions;
    readonly Vector3[] directions;
    readonly float spacing;

    /// <param name="line">Points on the map, joined by straight lines.</param>
    internal TrafficLane(int junction, bool isTurn, float limit, IReadOnlyList<Vector2> line, Func<Vector2, float> level)
    {
        Junction = junction;
        IsTurn = isTurn;
        var until = new float[line.Count];
        for (var i = 1; i < line.Count; i++)
            until[i] = until[i - 1] + Vector2.Distance(line[i - 1], line[i]);
        var parts = Math.Max((int)MathF.Ceiling(until[^1] / WantedSpacing), 2);
        positions = new Vector3[parts + 1];
        for (int i = 0, piece = 1; i <= parts; i++)
        {
            var at = until[^1] * i / parts;
            while (piece < line.Count - 1 && until[piece] < at)
                piece++;
            var share = (at - until[piece - 1]) / MathF.Max(until[piece] - until[piece - 1], 1e-4f);
            var position = Vector2.Lerp(line[piece - 1], line[piece], Math.Clamp(share, 0f, 1f));
            positions[i] = new(position.X, level(position), position.Y);
        }
        directions = [.. positions.Select((_, i) => Vector3.Normalize(positions[Math.Min(i + 1, parts)] - positions[Math.Max(i - 1, 0)]))];
        Length = until[^1];
        spacing = until[^1] / parts;
        var bend = 0f;
        for (var i = 1; i <= parts; i++)
            bend = MathF.Max(bend, Vector3.Distance(directions[i], directions[i - 1]) / spacing);
        Limit = MathF.Min(limit, MathF.Sqrt(MaxLateralAcceleration / MathF.Max(bend, 1e-3f)));
    }

    /// <summary>The node that the lane crosses or leads to.</summary>
    public int Junction { get; }
    public bool IsTurn { get; }

    /// <summary>Index among all lanes of the street network.</summary>
    public int Number { get; internal set; }

    /// <summary>In meters.</summary>
    public float Length { get; }

    /// <summary>Speed limit, in m/s.</summary>
    public float Limit { get; }

    /// <summary>Distance before the lane's end, in meters, at which a car's center waits until the car may go on.</summary>
    public float StopDistance { get; internal init; }
    public List<TrafficLane> Next => next;

    internal readonly List<TrafficLane> next = [];

    /// <summary>
    /// The turns at the same junction that conflict with this one. The value is the distance from this turn's start, in meters, to the last
    /// point where cars on the two turns would touch. Empty if this lane isn't a turn.
    /// </summary>
    internal readonly Dictionary<TrafficLane, float> conflicts = [];

    public bool ConflictsWith(TrafficLane other) => conflicts.ContainsKey(other);

    /// <summary>Whether cars never have to wait before this lane.</summary>
    public bool HasPriority => conflicts.Count == 0;

    public Vector3 PositionAt(float meters) => Between(positions, meters);

    public Vector3 DirectionAt(float meters) => Vector3.Normalize(Between(directions, meters));

    Vector3 Between(Vector3[] samples, float meters)
    {
        var index = Math.Clamp(meters / spacing, 0f, samples.Length - 1.001f);
        return Vector3.Lerp(samples[(int)index], samples[(int)index + 1], index - (int)index);
    }

    /// <summary>Quick check whether a position is certainly out of reach of the entire lane.</summary>
    internal bool IsFar(Vector3 position, float reach) =>
        Vector3.Distance(position, positions[positions.Length / 2]) > Length * 0.6f + reach;

    /// <summary>
    /// Returns the distance from the lane's start, in meters, at which an obstacle is in the way. Null if cars can pass it.
    /// </summary>
    /// <param name="reach">Distance from the middle of the lane, in meters, within which the obstacle is in the way.</param>
    /// <param name="from">Distance from the lane's start, in meters, up to which obstacles are ignored.</param>
    public float? Meets(Vector3 position, float reach, float from)
    {
        const float otherLevel = 3f; // Under a bridge, or on it.
        if (IsFar(position, reach))
            return null;
        for (var i = Math.Max((int)(from / spacing), 0); i < positions.Length; i++)
        {
            var off = position - positions[i];
            if (MathF.Abs(off.Y) > otherLevel || off.X * off.X + off.Z * off.Z > (reach + spacing) * (reach + spacing))
                continue;
            var (direction, along) = (directions[i], off.X * directions[i].X + off.Z * directions[i].Z);
            if (MathF.Abs(off.X * direction.Z - off.Z * direction.X) > reach || MathF.Abs(along) > reach + spacing)
                continue;
            return MathF.Max(i * spacing + along, 0f);
        }
        return null;
    }

    /// <summary>Distance from the lane's start, in meters, to the point on the lane that is nearest to a position.</summary>
    public float Nearest(Vector3 position)
    {
        var best = 0;
        for (var i = 1; i < positions.Length; i++)
            if (Vector3.DistanceSquared(positions[i], position) < Vector3.DistanceSquared(positions[best], position))
                best = i;
        return Math.Clamp(best * spacing + Vector3.Dot(position - positions[best], directions[best]), 0f, Length);
    }

    /// <summary>
    /// Distance from the lane's start, in meters, to the last point where a car would touch one on the other lane. Null if there is none.
    /// </summary>
    internal float? LastNear(TrafficLane other, float meters)
    {
        for (var i = positions.Length - 1; i >= 0; i--)
            foreach (var there in other.positions)
                if (Vector3.DistanceSquared(positions[i], there) < meters * meters)
                    return i * spacing;
        return null;
    }
}
