using System.Numerics;

namespace ZarnWorld;

/// <summary>A car of the traffic as the others reckon with it: where it is on its way, and how fast.</summary>
public sealed class FlowingCar
{
    /// <summary>From its middle to its bumpers, metres.</summary>
    public const float Half = 2.35f;

    /// <summary>Metres that a driver knows of his way.</summary>
    const float Known = 150f;

    readonly List<TrafficLane> way = [];

    /// <summary>The lane it is on, and those that follow.</summary>
    public List<TrafficLane> Way => way;
    public TrafficLane Lane => way[0];

    /// <summary>Metres from the lane's start to its middle.</summary>
    public float At { get; private set; }

    /// <summary>m/s.</summary>
    public float Speed { get; internal set; }

    /// <summary>How fast he likes to drive, against the others.</summary>
    public float Pace { get; private set; } = 1f;

    /// <summary>Seconds for which it hasn't moved, and for which the player has kept it from that.</summary>
    public float Standing { get; internal set; }
    public float HeldUp { get; internal set; }
    public bool IsBraking { get; internal set; }

    /// <summary>Seconds for which something that stands has kept it from getting on, however often it tried.</summary>
    internal float Blocked { get; set; }

    /// <summary>It goes back on the other side of its street: whoever shows it turns it round, and takes this back.</summary>
    public bool HasTurned { get; set; }

    /// <summary>Metres that he still goes back, to make room for who stands nose to nose with him.</summary>
    internal float BacksOff { get; set; }

    /// <summary>Ways over junctions that he has asked for, and that are kept free for him until he has left them.</summary>
    internal readonly List<TrafficLane> Turns = [];

    public Vector3 Place => Lane.PlaceAt(At);
    public Vector3 Forward => Lane.WayAt(At);

    /// <param name="speed">m/s; without one as fast as he likes, if he can still stop before the junction.</param>
    public void Begin(TrafficLane lane, float at, Random random, float? speed = null)
    {
        way.Clear();
        way.Add(lane);
        (At, Standing, HeldUp) = (at, 0f, 0f);
        (BacksOff, Blocked, HasTurned) = (0f, 0f, false);
        Pace = 0.85f + 0.3f * random.NextSingle();
        Speed = speed ?? MathF.Min(lane.Limit * Pace, TrafficFlow.SlowsTo(0f, lane.Length - lane.WaitsBefore - at));
        LookAhead(random);
    }

    /// <summary>On a way over a junction he is past all that another one needs, also with his bumper.</summary>
    internal bool HasCrossed(TrafficLane turn, TrafficLane other)
    {
        const float room = Half + 0.6f;
        return turn.crossed[other] + room
            < (
                Lane == turn ? At
                : Lane == turn.Next[0] ? turn.Length + At
                : 0f
            );
    }

    internal void Roll(float metres, Random random)
    {
        At = MathF.Max(At + metres, 0f);
        while (At > Lane.Length)
        {
            At -= Lane.Length;
            way.RemoveAt(0);
        }
        LookAhead(random);
    }

    /// <summary>From that lane of its way on it goes another one.</summary>
    internal void TakeInstead(int index, TrafficLane lane, Random random)
    {
        way.RemoveRange(index, way.Count - index);
        way.Add(lane);
        LookAhead(random);
    }

    void LookAhead(Random random)
    {
        var known = -At;
        foreach (var lane in way)
            known += lane.Length;
        while (known < Known)
        {
            var next = Choose(way[^1].Next, way[^1], random);
            way.Add(next);
            known += next.Length;
        }
    }

    /// <summary>Straight on more often than not.</summary>
    static TrafficLane Choose(IReadOnlyList<TrafficLane> ways, TrafficLane from, Random random)
    {
        if (ways.Count == 1)
            return ways[0];
        var (best, most) = (ways[0], float.MinValue);
        foreach (var one in ways)
            if (Vector3.Dot(from.WayAt(from.Length), one.WayAt(one.Length)) + 1.6f * random.NextSingle() is var wish && wish > most)
                (best, most) = (one, wish);
        return best;
    }
}
