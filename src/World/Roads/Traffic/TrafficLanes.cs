using System.Numerics;

namespace ZarnWorld;

/// <summary>All lanes of a network of streets, and how they are connected.</summary>
public sealed class TrafficLanes
{
    /// <summary>Speed limit on a street, in m/s.</summary>
    const float InStreet = 10.5f;

    /// <summary>Speed limit on an avenue, in m/s.</summary>
    const float InAvenue = 14f;

    /// <summary>Speed limit on a highway, in m/s.</summary>
    const float OnHighway = 26f;

    /// <summary>Speed limit across a junction for cars that don't go straight ahead, in m/s.</summary>
    const float OverJunction = 11f;

    /// <summary>
    /// Minimum offset of a lane from the center of its street, in meters. It keeps cars half a meter away from parked cars and from
    /// oncoming ones.
    /// </summary>
    const float NarrowAside = 1.35f;

    /// <summary>Distance before a junction at which a car's center waits, in meters.</summary>
    const float StopBeforeJunction = 3.4f;

    /// <summary>Additional distance from a junction at which a car's center waits if there is a pedestrian crossing, in meters.</summary>
    const float CrossingDistance = 3.6f;

    /// <summary>Distance between the centers of two cars, in meters, below which they would touch.</summary>
    const float ConflictDistance = 2.4f;

    /// <summary>
    /// Minimum cosine between the directions before and after a turn. Sharper turns are only possible if there is no other way on.
    /// </summary>
    const float MinTurnCosine = -0.6f;

    static readonly Lazy<TrafficLanes> city = new(static () => new(CityPlan.Streets, CityLand.Level));

    readonly List<TrafficLane> streets = [];
    readonly Dictionary<(int From, int To), TrafficLane> between = [];

    /// <summary>The city's lanes. Created once, on the first thread that asks for them.</summary>
    public static TrafficLanes OfCity => city.Value;

    /// <summary>Lanes along streets, without the turns at junctions.</summary>
    public IReadOnlyList<TrafficLane> Streets => streets;

    /// <summary>Number of lanes, including turns.</summary>
    public int Count { get; private set; }
    public int Junctions { get; }

    /// <summary>The lane from one node to its neighbor. Null in alleys.</summary>
    public TrafficLane? Between(int from, int to) => between.GetValueOrDefault((from, to));

    /// <summary>Finds the nearest lane or turn that leads roughly in the given direction.</summary>
    /// <param name="maxDistance">Maximum distance, in meters.</param>
    /// <param name="minCosine">Minimum cosine between both directions.</param>
    public (TrafficLane Lane, float At)? Find(Vector3 position, Vector3 forward, float maxDistance, float minCosine)
    {
        (TrafficLane, float)? found = null;
        foreach (var street in streets)
        {
            Consider(street);
            foreach (var turn in street.next)
                Consider(turn);
        }
        return found;

        void Consider(TrafficLane lane)
        {
            if (lane.IsFar(position, maxDistance))
                return;
            var at = lane.Nearest(position);
            var meters = Vector3.Distance(lane.PositionAt(at), position);
            if (meters > maxDistance || Vector3.Dot(lane.DirectionAt(at), forward) < minCosine)
                return;
            maxDistance = meters;
            found = (lane, at);
        }
    }

    public TrafficLanes(StreetNet net, Func<Vector2, float> level)
    {
        List<End>[] into = [.. net.Nodes.Select(static _ => new List<End>())];
        List<End>[] from = [.. net.Nodes.Select(static _ => new List<End>())];
        for (var s = 0; s < net.Streets.Count; s++)
        {
            var street = net.Streets[s];
            if (street.Kind == StreetKind.Lane)
                continue;
            var direction = Vector2.Normalize(net.Nodes[street.To] - net.Nodes[street.From]);
            var (a, b) = net.Stretch(s);
            // Overlapping junctions leave nothing of the street between them. Keep a short piece.
            if (Vector2.Dot(b - a, direction) < 1f)
                (a, b) = ((a + b) / 2f - direction * 0.5f, (a + b) / 2f + direction * 0.5f);
            AddLane(street, street.From, street.To, a, b, direction);
            AddLane(street, street.To, street.From, b, a, -direction);
        }
        for (var node = 0; node < net.Nodes.Count; node++)
            Join(node, into[node], from[node], level);
        foreach (var lane in streets)
        {
            lane.Number = Count++;
            foreach (var turn in lane.next)
                turn.Number = Count++;
        }
        Junctions = net.Nodes.Count;

        void AddLane(Street street, int start, int end, Vector2 a, Vector2 b, Vector2 direction)
        {
            var aside = -StreetNet.LeftOf(direction) * MathF.Max(CityRoute.LaneOffset(street.Kind), NarrowAside);
            float limit;
            if (street.Kind.IsHighway)
                limit = OnHighway;
            else
                limit = street.Kind == StreetKind.Avenue ? InAvenue : InStreet;
            var lane = new TrafficLane(end, isTurn: false, limit, [a + aside, b + aside], level)
            {
                StopDistance = StopBeforeJunction + (net.HasCrossing(end) ? CrossingDistance : 0f),
            };
            streets.Add(lane);
            between[(start, end)] = lane;
            into[end].Add(new(lane, b + aside, direction));
            from[start].Add(new(lane, a + aside, direction));
        }
    }

    /// <summary>The point on the map where a lane meets a junction.</summary>
    readonly record struct End(TrafficLane Lane, Vector2 Place, Vector2 Direction);

    static void Join(int node, List<End> into, List<End> from, Func<Vector2, float> level)
    {
        List<TrafficLane> turns = [];
        foreach (var (before, end, direction) in into)
        {
            // Leave out the opposite lane of the same street.
            var others = from.Where(one => Vector2.Dot(one.Direction, direction) > -0.999f).ToArray();
            var wide = others.Where(one => Vector2.Dot(one.Direction, direction) > MinTurnCosine).ToArray();
            foreach (var (after, start, onwards) in wide.Length > 0 ? wide : others)
            {
                var limit = Vector2.Dot(direction, onwards) > 0.9f ? MathF.Max(before.Limit, after.Limit) : OverJunction;
                var turn = new TrafficLane(node, isTurn: true, limit, Curve(end, direction, start, onwards), level);
                before.next.Add(turn);
                turn.next.Add(after);
                turns.Add(turn);
            }
        }
        foreach (var turn in turns)
        foreach (var other in turns)
            if (turn == other)
                continue;
            else if (turn.next[0] == other.next[0])
                turn.conflicts[other] = float.PositiveInfinity;
            else if (turn.LastNear(other, ConflictDistance) is { } last)
                turn.conflicts[other] = last;
    }

    /// <summary>Approximates a circular arc with a cubic Bézier curve.</summary>
    static Vector2[] Curve(Vector2 a, Vector2 directionA, Vector2 b, Vector2 directionB)
    {
        const int steps = 24;
        var half = MathF.Cos(MathF.Acos(Math.Clamp(Vector2.Dot(directionA, directionB), -1f, 1f)) / 4f);
        var handle = Vector2.Distance(a, b) / (3f * half * half);
        var (c, d) = (a + directionA * handle, b - directionB * handle);
        return
        [
            .. Enumerable
                .Range(0, steps + 1)
                .Select(i =>
                {
                    var t = i / (float)steps;
                    var s = 1f - t;
                    return a * (s * s * s) + c * (3f * s * s * t) + d * (3f * s * t * t) + b * (t * t * t);
                }),
        ];
    }
}
