using System.Numerics;

namespace ZarnWorld;

/// <remarks>Searches for streets and routes.</remarks>
public sealed partial class StreetNet
{
    const float SearchCell = 96f;

    /// <summary>The point on a street's center line that is nearest to a given position.</summary>
    /// <param name="Direction">The street's direction, away from its first node.</param>
    /// <param name="Distance">Distance to the given position, in meters.</param>
    public readonly record struct Spot(int Street, Vector2 Place, Vector2 Direction, float Distance);

    readonly Lazy<Dictionary<(int, int), List<int>>> streetsNear;

    Dictionary<(int, int), List<int>> SortStreets()
    {
        Dictionary<(int, int), List<int>> sorted = [];
        for (var s = 0; s < Streets.Count; s++)
        {
            var (a, b) = (Nodes[Streets[s].From], Nodes[Streets[s].To]);
            var steps = (int)(Vector2.Distance(a, b) / SearchCell * 2f) + 1;
            for (var i = 0; i <= steps; i++)
            {
                var cell = CellOf(Vector2.Lerp(a, b, i / (float)steps));
                if (!sorted.TryGetValue(cell, out var list))
                    sorted[cell] = list = [];
                if (!list.Contains(s))
                    list.Add(s);
            }
        }
        return sorted;
    }

    static (int, int) CellOf(Vector2 position) => ((int)MathF.Floor(position.X / SearchCell), (int)MathF.Floor(position.Y / SearchCell));

    /// <summary>Finds the nearest street. Null if it's several blocks away.</summary>
    public Spot? Nearest(Vector2 position)
    {
        const int reach = 5;
        var (cellX, cellY) = CellOf(position);
        Spot? best = null;
        for (var ring = 0; ring <= reach && (best is not { } found || found.Distance > (ring - 1) * SearchCell); ring++)
        for (var x = -ring; x <= ring; x++)
        for (var y = -ring; y <= ring; y++)
        {
            if (Math.Max(Math.Abs(x), Math.Abs(y)) != ring || !streetsNear.Value.TryGetValue((cellX + x, cellY + y), out var streets))
                continue;
            foreach (var s in streets)
                if (On(s, position) is var spot && (best is not { } one || spot.Distance < one.Distance))
                    best = spot;
        }
        return best;
    }

    Spot On(int street, Vector2 position)
    {
        var (a, b) = (Nodes[Streets[street].From], Nodes[Streets[street].To]);
        var offset = b - a;
        var at = a + offset * Math.Clamp(Vector2.Dot(position - a, offset) / offset.LengthSquared(), 0f, 1f);
        return new(street, at, Vector2.Normalize(offset), Vector2.Distance(at, position));
    }

    /// <summary>The node nearest to a position.</summary>
    public int NearestNode(Vector2 position) =>
        Enumerable.Range(0, Nodes.Count).MinBy(node => Vector2.DistanceSquared(Nodes[node], position));

    /// <summary>Returns the nodes of the shortest route, including both ends.</summary>
    public List<int> ShortestRoute(int from, int to)
    {
        Dictionary<int, int> before = new() { [from] = -1 };
        Dictionary<int, float> meters = new() { [from] = 0f };
        var open = new PriorityQueue<int, float>([(from, 0f)]);
        while (open.TryDequeue(out var node, out _) && node != to)
            foreach (var street in streetsOf[node])
            {
                var next = Streets[street].Other(node);
                var length = meters[node] + Vector2.Distance(Nodes[node], Nodes[next]);
                if (meters.TryGetValue(next, out var known) && known <= length)
                    continue;
                meters[next] = length;
                before[next] = node;
                open.Enqueue(next, length);
            }
        if (!before.ContainsKey(to))
            throw new ArgumentException($"No street leads from {Nodes[from]} to {Nodes[to]}.");
        List<int> route = [];
        for (var node = to; node >= 0; node = before[node])
            route.Add(node);
        route.Reverse();
        return route;
    }

    /// <summary>Returns the nodes of a tour through every street. Most streets are visited only once.</summary>
    public List<int> Tour(int from)
    {
        var visits = new int[Streets.Count];
        List<int> tour = [from];
        var (here, last, left) = (from, -1, Streets.Count);
        while (left > 0)
        {
            // If every street here has been visited, head for the nearest one that hasn't.
            var fresh = streetsOf[here].FindIndex(s => s != last && visits[s] == 0);
            var street = fresh >= 0 ? streetsOf[here][fresh] : TowardUnvisited(here, last, visits);
            if (visits[street]++ == 0)
                left--;
            here = Streets[street].Other(here);
            last = street;
            tour.Add(here);
        }
        return tour;
    }

    int TowardUnvisited(int from, int last, int[] visits)
    {
        Dictionary<int, int> firstStreet = [];
        var open = new Queue<int>();
        foreach (var street in streetsOf[from])
            if (street != last && firstStreet.TryAdd(Streets[street].Other(from), street))
                open.Enqueue(Streets[street].Other(from));
        while (open.TryDequeue(out var node))
        {
            if (streetsOf[node].Exists(street => visits[street] == 0))
                return firstStreet[node];
            foreach (var street in streetsOf[node])
                if (firstStreet.TryAdd(Streets[street].Other(node), firstStreet[node]))
                    open.Enqueue(Streets[street].Other(node));
        }
        return streetsOf[from][0];
    }
}
