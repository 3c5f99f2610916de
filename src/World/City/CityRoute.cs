using System.Numerics;

namespace ZarnWorld;

/// <summary>Creates routes through the streets as cars drive them: on the right-hand side, and around the corners.</summary>
public static class CityRoute
{
    /// <summary>Distance from a junction, in meters, at which a turn begins and ends.</summary>
    const float TurnDistance = 13f;

    /// <summary>Maximum distance between two points along a street, in meters.</summary>
    const float PointDistance = 14f;

    const float OffStreets = 6f;

    /// <summary>Maximum distance between two points of a lane across a junction, in meters.</summary>
    const float TurnPointDistance = 5f;

    /// <summary>Distance from the middle of an avenue at which cars drive, as a share of its width. Keeps clear of parked cars.</summary>
    public const float AvenueAside = 0.2f;

    /// <summary>
    /// Distance from the middle of any other street at which cars drive, as a share of its width. Keeps clear of parked cars.
    /// </summary>
    public const float StreetAside = 0.1f;

    /// <summary>Distance from the middle of a street at which cars drive, in meters.</summary>
    public static float LaneOffset(StreetKind kind) => kind.Width * (kind.Width > 12f ? AvenueAside : StreetAside);

    /// <summary>Route from the street west of the port onto the quay, and over the basin.</summary>
    public static IReadOnlyList<Vector2> ToPortJump { get; } =
    [
        CitySite.Port.At(-133f, -14f),
        CitySite.Port.At(-129f, -24f),
        CitySite.Port.At(-121f, -31f),
        CitySite.Port.At(-111f, -33.6f),
        .. Enumerable.Range(0, 17).Select(static i => CityJump.AcrossPort.At(-64f + 12f * i)),
    ];

    /// <summary>Whether the place lies where cars turn onto the quay.</summary>
    internal static bool IsGate(Vector2 position) => Vector2.Distance(position, CitySite.Port.At(-129f, -24f)) < 13f;

    /// <summary>Returns the shortest route that visits these street corners in order. They are given by column and row.</summary>
    /// <param name="beyond">Places off the streets through which the route continues after the last corner.</param>
    public static RoadLine Through(IReadOnlyList<(int Column, int Row)> corners, IReadOnlyList<Vector2>? beyond = null)
    {
        var net = CityPlan.Streets;
        List<int> nodes = [NodeAt(corners[0])];
        foreach (var corner in corners.Skip(1))
            nodes.AddRange(net.ShortestRoute(nodes[^1], NodeAt(corner)).Skip(1));
        return Along(nodes, beyond);

        int NodeAt((int Column, int Row) corner)
        {
            const float near = 1f;
            var position = CityMap.Corner(corner.Column, corner.Row);
            var node = net.NearestNode(position);
            return Vector2.Distance(net.Nodes[node], position) < near
                ? node
                : throw new ArgumentException($"No streets meet at corner {corner}.", nameof(corners));
        }
    }

    /// <param name="nodes">Nodes of the street net, each next to the one before.</param>
    public static RoadLine Along(IReadOnlyList<int> nodes, IReadOnlyList<Vector2>? beyond = null)
    {
        List<RoadPoint> points = [];
        for (var i = 0; i + 1 < nodes.Count; i++)
            AddStreet(points, nodes[i], nodes[i + 1]);
        AddBeyond(points, beyond);
        return new(points, isClosed: false);
    }

    /// <summary>Returns a route that stays in the lanes of the traffic, even around corners.</summary>
    /// <param name="nodes">Nodes of the street net, each next to the one before.</param>
    public static RoadLine InLanes(IReadOnlyList<int> nodes)
    {
        List<RoadPoint> points = [];
        TrafficLane? before = null;
        for (var i = 0; i + 1 < nodes.Count; i++)
        {
            var lane = TrafficLanes.OfCity.Between(nodes[i], nodes[i + 1]);
            if (lane is null)
                AddStreet(points, nodes[i], nodes[i + 1]);
            else
            {
                var width = CityPlan.Streets.Between(nodes[i], nodes[i + 1]).Kind.Width / 2f;
                if (before?.Next.Find(turn => turn.Next[0] == lane) is { } turn)
                    Add(turn, TurnPointDistance, from: 1, width);
                Add(lane, PointDistance, from: 0, width);
            }
            before = lane;
        }
        return new(points, isClosed: false);

        void Add(TrafficLane lane, float apart, int from, float width)
        {
            var parts = (int)MathF.Ceiling(lane.Length / apart);
            for (var part = from; part <= parts - from; part++)
            {
                var position = lane.PositionAt(lane.Length * part / parts);
                points.Add(new(position.X, position.Z, position.Y) { Width = width });
            }
        }
    }

    static void AddStreet(List<RoadPoint> points, int from, int to)
    {
        var (a, b, street) = (CityPlan.Streets.Nodes[from], CityPlan.Streets.Nodes[to], CityPlan.Streets.Between(from, to));
        var (length, direction) = (Vector2.Distance(a, b), Vector2.Normalize(b - a));
        var aside = -StreetNet.LeftOf(direction) * LaneOffset(street.Kind);
        if (length < 3f * TurnDistance)
            Add((a + b) / 2f);
        else
        {
            // The points are close enough together to keep the curve from swinging out between them.
            var straight = (int)MathF.Ceiling((length - 2f * TurnDistance) / PointDistance);
            for (var part = 0; part <= straight; part++)
                Add(a + direction * float.Lerp(TurnDistance, length - TurnDistance, part / (float)straight));
        }

        void Add(Vector2 position) =>
            points.Add(
                new((position + aside).X, (position + aside).Y, CityLand.Level(position + aside)) { Width = street.Kind.Width / 2f }
            );
    }

    static void AddBeyond(List<RoadPoint> points, IReadOnlyList<Vector2>? beyond)
    {
        foreach (var position in beyond ?? [])
            points.Add(new(position.X, position.Y, CityLand.Level(position)) { Width = OffStreets });
    }
}
