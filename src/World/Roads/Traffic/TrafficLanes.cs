using System.Numerics;

namespace ZarnWorld;

/// <summary>All lanes of a net of streets, and which leads to which.</summary>
public sealed class TrafficLanes
{
    /// <summary>m/s.</summary>
    const float InStreet = 10.5f,
        InAvenue = 14f,
        OnMotorway = 26f,
        OverJunction = 11f;

    /// <summary>Metres from the middle of a street that two lanes share: those who park and those who come are half a metre off.</summary>
    const float NarrowAside = 1.35f;

    /// <summary>Metres before a junction where the middle of a car waits, and more where people cross.</summary>
    const float Waits = 3.4f,
        BehindCrossing = 3.6f;

    /// <summary>Two cars need so much from middle to middle, metres.</summary>
    const float Apart = 2.4f;

    /// <summary>Cosine: nobody turns on his heel while another way leads on.</summary>
    const float Sharpest = -0.6f;

    static readonly Lazy<TrafficLanes> city = new(static () => new(CityPlan.Streets, CityLand.Level));

    readonly List<TrafficLane> streets = [];
    readonly Dictionary<(int From, int To), TrafficLane> between = [];

    /// <summary>Made once, on whatever thread asks first.</summary>
    public static TrafficLanes OfCity => city.Value;

    /// <summary>Without the ways over junctions.</summary>
    public IReadOnlyList<TrafficLane> Streets => streets;

    /// <summary>With them.</summary>
    public int Count { get; private set; }
    public int Junctions { get; }

    /// <summary>From one node to its neighbour; none in alleys.</summary>
    public TrafficLane? Between(int from, int to) => between.GetValueOrDefault((from, to));

    /// <summary>The nearest lane or way over a junction that leads about where one looks; none farther away than so many metres.</summary>
    /// <param name="cosine">The least between both directions.</param>
    public (TrafficLane Lane, float At)? Find(Vector3 place, Vector3 forward, float farthest, float cosine)
    {
        (TrafficLane, float)? found = null;
        foreach (var street in streets)
        {
            Look(street);
            foreach (var turn in street.next)
                Look(turn);
        }
        return found;

        void Look(TrafficLane lane)
        {
            if (lane.IsFar(place, farthest))
                return;
            var at = lane.Nearest(place);
            var metres = Vector3.Distance(lane.PlaceAt(at), place);
            if (metres > farthest || Vector3.Dot(lane.WayAt(at), forward) < cosine)
                return;
            (farthest, found) = (metres, (lane, at));
        }
    }

    public TrafficLanes(StreetNet net, Func<Vector2, float> level)
    {
        List<End>[] into = [.. net.Nodes.Select(static _ => new List<End>())],
            from = [.. net.Nodes.Select(static _ => new List<End>())];
        for (var s = 0; s < net.Streets.Count; s++)
        {
            var street = net.Streets[s];
            if (street.Kind == StreetKind.Lane)
                continue;
            var way = Vector2.Normalize(net.Nodes[street.To] - net.Nodes[street.From]);
            var (a, b) = net.Stretch(s);
            // Junctions that reach into each other leave a street of no length.
            if (Vector2.Dot(b - a, way) < 1f)
                (a, b) = ((a + b) / 2f - way * 0.5f, (a + b) / 2f + way * 0.5f);
            Lay(street, street.From, street.To, a, b, way);
            Lay(street, street.To, street.From, b, a, -way);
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

        void Lay(Street street, int start, int end, Vector2 a, Vector2 b, Vector2 way)
        {
            var aside = -StreetNet.LeftOf(way) * MathF.Max(CityRoute.AsideOn(street.Kind), NarrowAside);
            var limit =
                street.Kind.IsMotorway ? OnMotorway
                : street.Kind == StreetKind.Avenue ? InAvenue
                : InStreet;
            var lane = new TrafficLane(end, isTurn: false, limit, [a + aside, b + aside], level)
            {
                WaitsBefore = Waits + (net.HasCrossing(end) ? BehindCrossing : 0f),
            };
            streets.Add(lane);
            between[(start, end)] = lane;
            into[end].Add(new(lane, b + aside, way));
            from[start].Add(new(lane, a + aside, way));
        }
    }

    /// <summary>Where a lane meets a junction, on the map.</summary>
    readonly record struct End(TrafficLane Lane, Vector2 Place, Vector2 Way);

    static void Join(int node, List<End> into, List<End> from, Func<Vector2, float> level)
    {
        List<TrafficLane> turns = [];
        foreach (var (before, end, way) in into)
        {
            // The lane back in the same street is the one that leads the other way.
            var others = from.Where(one => Vector2.Dot(one.Way, way) > -0.999f).ToArray();
            var wide = others.Where(one => Vector2.Dot(one.Way, way) > Sharpest).ToArray();
            foreach (var (after, start, onwards) in wide.Length > 0 ? wide : others)
            {
                var limit = Vector2.Dot(way, onwards) > 0.9f ? MathF.Max(before.Limit, after.Limit) : OverJunction;
                var turn = new TrafficLane(node, isTurn: true, limit, Curve(end, way, start, onwards), level);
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
                turn.crossed[other] = float.PositiveInfinity;
            else if (turn.LastNear(other, Apart) is { } last)
                turn.crossed[other] = last;
    }

    /// <summary>As near to a part of a circle as four points can describe it.</summary>
    static Vector2[] Curve(Vector2 a, Vector2 wayA, Vector2 b, Vector2 wayB)
    {
        const int steps = 24;
        var half = MathF.Cos(MathF.Acos(Math.Clamp(Vector2.Dot(wayA, wayB), -1f, 1f)) / 4f);
        var handle = Vector2.Distance(a, b) / (3f * half * half);
        var (c, d) = (a + wayA * handle, b - wayB * handle);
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
