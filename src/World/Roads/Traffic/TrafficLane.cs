using System.Numerics;

namespace ZarnWorld;

/// <summary>Where cars follow each other: along one side of a street, or on a way over the place where streets meet.</summary>
public sealed class TrafficLane
{
    const float WantedApart = 2.5f; // metres between two samples

    /// <summary>m/s² to the side that nobody minds.</summary>
    const float Sideways = 3.2f;

    readonly Vector3[] places,
        ways;
    readonly float apart;

    /// <param name="line">On the map, finely.</param>
    internal TrafficLane(int junction, bool isTurn, float limit, IReadOnlyList<Vector2> line, Func<Vector2, float> level)
    {
        (Junction, IsTurn) = (junction, isTurn);
        var until = new float[line.Count];
        for (var i = 1; i < line.Count; i++)
            until[i] = until[i - 1] + Vector2.Distance(line[i - 1], line[i]);
        var parts = Math.Max((int)MathF.Ceiling(until[^1] / WantedApart), 2);
        places = new Vector3[parts + 1];
        for (int i = 0, piece = 1; i <= parts; i++)
        {
            var at = until[^1] * i / parts;
            while (piece < line.Count - 1 && until[piece] < at)
                piece++;
            var share = (at - until[piece - 1]) / MathF.Max(until[piece] - until[piece - 1], 1e-4f);
            var place = Vector2.Lerp(line[piece - 1], line[piece], Math.Clamp(share, 0f, 1f));
            places[i] = new(place.X, level(place), place.Y);
        }
        ways = [.. places.Select((_, i) => Vector3.Normalize(places[Math.Min(i + 1, parts)] - places[Math.Max(i - 1, 0)]))];
        (Length, apart) = (until[^1], until[^1] / parts);
        var bend = 0f;
        for (var i = 1; i <= parts; i++)
            bend = MathF.Max(bend, Vector3.Distance(ways[i], ways[i - 1]) / apart);
        Limit = MathF.Min(limit, MathF.Sqrt(Sideways / MathF.Max(bend, 1e-3f)));
    }

    /// <summary>The node of the net that it crosses, or that it leads to.</summary>
    public int Junction { get; }
    public bool IsTurn { get; }

    /// <summary>Among all lanes of its net.</summary>
    public int Number { get; internal set; }

    /// <summary>Metres.</summary>
    public float Length { get; }

    /// <summary>m/s.</summary>
    public float Limit { get; }

    /// <summary>Metres before its end where the middle of a car waits until it may go on.</summary>
    public float WaitsBefore { get; internal init; }
    public List<TrafficLane> Next => next;

    internal readonly List<TrafficLane> next = [];

    /// <summary>
    /// For a turn: those over the same junction on which nobody may be meanwhile, and the metres from its start behind which one has
    /// left their way.
    /// </summary>
    internal readonly Dictionary<TrafficLane, float> crossed = [];

    public bool Crosses(TrafficLane other) => crossed.ContainsKey(other);

    /// <summary>Nobody ever has to wait before it.</summary>
    public bool IsFree => crossed.Count == 0;

    public Vector3 PlaceAt(float metres) => Between(places, metres);

    public Vector3 WayAt(float metres) => Vector3.Normalize(Between(ways, metres));

    Vector3 Between(Vector3[] samples, float metres)
    {
        var index = Math.Clamp(metres / apart, 0f, samples.Length - 1.001f);
        return Vector3.Lerp(samples[(int)index], samples[(int)index + 1], index - (int)index);
    }

    /// <summary>Far from the whole lane is far from each of its places.</summary>
    internal bool IsFar(Vector3 place, float reach) => Vector3.Distance(place, places[places.Length / 2]) > Length * 0.6f + reach;

    /// <summary>Where something that reaches so far from its middle begins to stand in the way; none where one gets by.</summary>
    /// <param name="from">Metres from its start: what lies before doesn't count.</param>
    public float? Meets(Vector3 place, float reach, float from)
    {
        const float otherLevel = 3f; // Under a bridge, or on it.
        if (IsFar(place, reach))
            return null;
        for (var i = Math.Max((int)(from / apart), 0); i < places.Length; i++)
        {
            var off = place - places[i];
            if (MathF.Abs(off.Y) > otherLevel || off.X * off.X + off.Z * off.Z > (reach + apart) * (reach + apart))
                continue;
            var (way, along) = (ways[i], off.X * ways[i].X + off.Z * ways[i].Z);
            if (MathF.Abs(off.X * way.Z - off.Z * way.X) > reach || MathF.Abs(along) > reach + apart)
                continue;
            return MathF.Max(i * apart + along, 0f);
        }
        return null;
    }

    /// <summary>Metres from its start to the place on it that is nearest to this one.</summary>
    public float Nearest(Vector3 place)
    {
        var best = 0;
        for (var i = 1; i < places.Length; i++)
            if (Vector3.DistanceSquared(places[i], place) < Vector3.DistanceSquared(places[best], place))
                best = i;
        return Math.Clamp(best * apart + Vector3.Dot(place - places[best], ways[best]), 0f, Length);
    }

    /// <summary>Metres from its start to the last place where a car would touch one on the other lane; none where they never do.</summary>
    internal float? LastNear(TrafficLane other, float metres)
    {
        for (var i = places.Length - 1; i >= 0; i--)
            foreach (var there in other.places)
                if (Vector3.DistanceSquared(places[i], there) < metres * metres)
                    return i * apart;
        return null;
    }
}
