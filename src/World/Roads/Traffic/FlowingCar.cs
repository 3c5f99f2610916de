using System.Numerics;

namespace ZarnWorld;

/// <summary>A car in the traffic simulation: its position along its route, and its speed.</summary>
public sealed class FlowingCar
{
    /// <summary>Distance from a car's center to its bumpers, in meters.</summary>
    public const float Half = 2.35f;

    /// <summary>Distance ahead for which the route is planned, in meters.</summary>
    const float Known = 150f;

    readonly List<TrafficLane> way = [];

    /// <summary>The route: the current lane, and those that follow.</summary>
    public List<TrafficLane> Way => way;

    public TrafficLane Lane => way[0];

    /// <summary>Distance from the lane's start to the car's center, in meters.</summary>
    public float At { get; private set; }

    /// <summary>In m/s. Negative in reverse.</summary>
    public float Speed { get; internal set; }

    /// <summary>The driver's preferred speed, as a factor of the speed limit.</summary>
    public float Pace { get; private set; } = 1f;

    /// <summary>Seconds for which the car hasn't moved.</summary>
    public float Standing { get; internal set; }

    /// <summary>Seconds for which the player has kept the car from moving.</summary>
    public float HeldUp { get; internal set; }
    public bool IsBraking { get; internal set; }

    /// <summary>Seconds for which a standing obstacle has been in the way.</summary>
    internal float Blocked { get; set; }

    /// <summary>
    /// True once the car has changed to the other side of its street. The code that displays the car turns it around and resets this.
    /// </summary>
    public bool HasTurned { get; set; }

    /// <summary>Distance that the car still has to reverse, in meters, to make room for the player.</summary>
    internal float BacksOff { get; set; }

    /// <summary>Turns that the car has requested or reserved. They are released once it has left the junction.</summary>
    internal readonly List<TrafficLane> Turns = [];

    public Vector3 Place => Lane.PlaceAt(At);
    public Vector3 Forward => Lane.WayAt(At);

    /// <param name="speed">In m/s. By default as fast as the driver likes, but slow enough to stop before the junction.</param>
    public void Begin(TrafficLane lane, float at, Random random, float? speed = null)
    {
        way.Clear();
        way.Add(lane);
        At = at;
        Standing = 0f;
        HeldUp = 0f;
        BacksOff = 0f;
        Blocked = 0f;
        HasTurned = false;
        Pace = 0.85f + 0.3f * random.NextSingle();
        Speed = speed ?? MathF.Min(lane.Limit * Pace, TrafficFlow.SlowsTo(0f, lane.Length - lane.WaitsBefore - at));
        LookAhead(random);
    }

    /// <summary>Whether the car on a turn has cleared the part that another turn needs, including its rear bumper.</summary>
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

    /// <summary>Replaces the route from that lane on.</summary>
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

    /// <summary>Chooses a random way, with a preference for straight on.</summary>
    static TrafficLane Choose(IReadOnlyList<TrafficLane> ways, TrafficLane from, Random random)
    {
        if (ways.Count == 1)
            return ways[0];
        var (best, most) = (ways[0], float.MinValue);
        foreach (var one in ways)
            if (Vector3.Dot(from.WayAt(from.Length), one.WayAt(one.Length)) + 1.6f * random.NextSingle() is var wish && wish > most)
            {
                best = one;
                most = wish;
            }
        return best;
    }
}
