using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Simulates cars that follow each other, brake for obstacles, and cross junctions. It knows lanes and positions, but no scene objects.
/// </summary>
public sealed partial class TrafficFlow
{
    /// <summary>Acceleration, in m/s².</summary>
    const float Gains = 2.8f;

    /// <summary>Normal deceleration, in m/s².</summary>
    const float Brakes = 2.8f;

    /// <summary>Maximum deceleration, in m/s².</summary>
    const float BrakesHard = 8f;

    /// <summary>Gap behind a standing car, in meters.</summary>
    const float KeepsBack = 1.8f;

    /// <summary>Half of a car's width, in meters.</summary>
    const float HalfWidth = 0.95f;

    /// <summary>Clearance on each side of a car, in meters.</summary>
    const float Beside = 0.3f;

    /// <summary>Time gap to the car ahead, in seconds.</summary>
    const float Follows = 0.9f;

    /// <summary>Distance from a junction to a car's center, in meters, at which the car has left it.</summary>
    const float Clear = FlowingCar.Half + 0.6f;

    /// <summary>Length of road, in meters, that must be free beyond a junction before a car enters it.</summary>
    const float RoomBehind = 3f * FlowingCar.Half + KeepsBack;

    /// <summary>Speed, in m/s, below which a car counts as standing.</summary>
    const float Stands = 0.3f;

    /// <summary>Free space around a car that joins the traffic, in meters, in addition to the braking distance.</summary>
    const float Room = 20f;

    /// <summary>Seconds for which the player may hold up a car before it makes room.</summary>
    const float Patience = 8f;

    /// <summary>Distance that it then reverses, in meters.</summary>
    const float MakesRoom = 7f;

    /// <summary>Speed in reverse, in m/s.</summary>
    const float Backwards = 1.8f;

    readonly Random random;
    readonly List<FlowingCar> cars = [];

    /// <summary>Cars on each lane, by the lane's number.</summary>
    readonly List<FlowingCar>?[] on;

    readonly TrafficJunction?[] junctions;

    public TrafficFlow(TrafficLanes lanes, Random random)
    {
        Lanes = lanes;
        this.random = random;
        on = new List<FlowingCar>?[lanes.Count];
        junctions = new TrafficJunction?[lanes.Junctions];
    }

    public TrafficLanes Lanes { get; }
    public List<FlowingCar> Cars => cars;

    /// <summary>Everything else on the roads. The caller updates it before each step.</summary>
    public List<InTheWay> Others { get; } = [];

    public void Add(FlowingCar car)
    {
        cars.Add(car);
        On(car.Lane).Add(car);
    }

    public void Remove(FlowingCar car)
    {
        if (!cars.Remove(car))
            return;
        On(car.Lane).Remove(car);
        foreach (var turn in car.Turns)
            At(turn).Leave(car, turn);
        car.Turns.Clear();
    }

    List<FlowingCar> On(TrafficLane lane) => on[lane.Number] ??= new(8);

    TrafficJunction At(TrafficLane turn) => junctions[turn.Junction] ??= new();

    /// <summary>Whether a car can join the traffic there at full speed, with enough room for everyone to brake.</summary>
    public bool HasRoomFor(TrafficLane lane, float at) => IsFree(lane, at, Room + lane.Limit * lane.Limit / (2f * BrakesHard));

    /// <summary>Whether no car is within a radius, in meters, of a point on a lane.</summary>
    public bool IsFree(TrafficLane lane, float at, float around)
    {
        var place = lane.PlaceAt(at);
        foreach (var car in cars)
            if (Vector3.DistanceSquared(car.Place, place) < around * around)
                return false;
        return true;
    }

    public void Step(float seconds)
    {
        now += seconds;
        foreach (var car in cars)
            Drive(car, seconds);
        foreach (var car in cars)
        {
            var lane = car.Lane;
            car.Roll(car.Speed * seconds, random);
            if (car.Lane != lane)
            {
                On(lane).Remove(car);
                On(car.Lane).Add(car);
            }
            if (car.Turns.Count > 0)
                LeaveJunctions(car);
        }
    }

    static void Stand(FlowingCar car, float seconds, bool isHeldUp)
    {
        var stands = car.Speed < Stands;
        car.Standing = stands ? car.Standing + seconds : 0f;
        car.HeldUp = stands && isHeldUp ? car.HeldUp + seconds : 0f;
    }

    void Drive(FlowingCar car, float seconds)
    {
        var wish = WishedSpeed(car, out var isHeldUp, out var obstacle);
        FindWayRound(car, obstacle, seconds);
        if (car.HeldUp > Patience)
        {
            car.BacksOff = MakesRoom;
            car.HeldUp = 0f;
        }
        if (car.BacksOff > 0f && isHeldUp && IsFreeBehind(car))
        {
            car.BacksOff -= Backwards * seconds;
            car.Speed = -Backwards;
            car.IsBraking = false;
            return;
        }
        car.BacksOff = 0f;
        var before = car.Speed;
        car.Speed = MathF.Max(before + Math.Clamp(wish - before, -BrakesHard * seconds, Gains * seconds), 0f);
        car.IsBraking = car.Speed < before - 0.5f * seconds || car.Speed < Stands;
        Stand(car, seconds, isHeldUp);
    }

    /// <summary>Whether the car can reverse without leaving its lane or hitting anything.</summary>
    bool IsFreeBehind(FlowingCar car)
    {
        const float room = FlowingCar.Half + 1.5f;
        if (car.At < 0.5f)
            return false;
        var (place, forward) = (car.Place, car.Forward);
        foreach (var other in cars)
            if (other != car && IsBehind(other.Place, FlowingCar.Half))
                return false;
        foreach (var other in Others)
            if (other.Car != car && IsBehind(other.Place, other.Reach))
                return false;
        return true;

        bool IsBehind(Vector3 there, float reach)
        {
            var off = there - place;
            var along = -Vector3.Dot(off, forward);
            return along > 0f
                && along < room + reach
                && (off + forward * along).Length() < HalfWidth + Beside + MathF.Min(reach, HalfWidth);
        }
    }

    /// <param name="isHeldUp">Whether it's the player who slows the car down, not other traffic.</param>
    /// <param name="obstacle">The lane and position of a standing obstacle that slows the car down and isn't part of the traffic.</param>
    float WishedSpeed(FlowingCar car, out bool isHeldUp, out (TrafficLane Lane, float At)? obstacle)
    {
        isHeldUp = false;
        obstacle = null;
        var (wish, look) = (float.MaxValue, 14f + car.Speed * car.Speed / (2f * Brakes) + 2f * car.Speed);
        var ahead = -car.At; // Distance from the car's center to the start of the lane, in meters.
        FlowingCar? before = null;
        for (var i = 0; i < car.Way.Count && ahead < look; i++)
        {
            var lane = car.Way[i];
            wish = MathF.Min(wish, SlowsTo(lane.Limit * car.Pace, ahead));
            var least = float.MaxValue;
            if (on[lane.Number] is { } those)
                foreach (var other in those)
                {
                    if (other == car || ahead + other.At is not (> 0f and var gap))
                        continue;
                    // Find the nearest car on the first lane that has any.
                    if (gap < least && (before is null || least < float.MaxValue))
                    {
                        before = other;
                        least = gap;
                    }
                    wish = MathF.Min(wish, Behind(gap - 2f * FlowingCar.Half, other.Speed, car.Speed));
                }
            if (Others.Count > 0 && BehindOthers(car, lane, ahead, out var isPlayers, out var stands) is var slower && slower < wish)
            {
                wish = slower;
                isHeldUp = isPlayers;
                obstacle = stands is { } at ? (lane, at) : null;
            }
            ahead += lane.Length;
            if (i + 1 == car.Way.Count || !car.Way[i + 1].IsTurn || MayEnter(car, i + 1, ahead, before))
                continue;
            if (SlowsTo(0f, ahead - lane.WaitsBefore) is var stop && stop < wish)
            {
                wish = stop;
                isHeldUp = false;
                obstacle = null;
            }
            break;
        }
        return wish;
    }

    /// <param name="stands">Distance from the lane's start to the obstacle, in meters, if it's standing.</param>
    float BehindOthers(FlowingCar car, TrafficLane lane, float ahead, out bool isPlayers, out float? stands)
    {
        (var wish, isPlayers, stands) = (float.MaxValue, false, null);
        foreach (var other in Others)
        {
            if (other.Car == car)
                continue;
            if (lane.Meets(other.Place, other.Reach + HalfWidth + Beside, MathF.Max(-ahead, 0f)) is not { } there)
                continue;
            var free = ahead + there - other.Reach - FlowingCar.Half;
            // There is no need to brake for anything beside or behind the car.
            if (free < -FlowingCar.Half - other.Reach)
                continue;
            var along = MathF.Max(Vector3.Dot(other.Velocity, lane.WayAt(there)), 0f);
            var slower = Behind(free, along, car.Speed);
            if (slower >= wish)
                continue;
            wish = slower;
            isPlayers = other.IsPlayers;
            stands = other.Velocity.LengthSquared() < Stands * Stands ? there : null;
        }
        return wish;
    }

    /// <summary>Maximum speed, in m/s, from which a car can still slow down to the given speed within a distance.</summary>
    internal static float SlowsTo(float speed, float metres) => MathF.Sqrt(speed * speed + 2f * Brakes * MathF.Max(metres, 0f));

    static float Behind(float free, float speed, float own) => SlowsTo(speed, free - KeepsBack - Follows * MathF.Min(speed, own));

    // ---- Junctions ----

    /// <param name="before">The next car ahead. While it waits, those behind it don't request their turn.</param>
    bool MayEnter(FlowingCar car, int next, float metres, FlowingCar? before)
    {
        var turn = car.Way[next];
        if (turn.IsFree)
            return true;
        var junction = At(turn);
        // Another car may have moved in between. Release the turn, or the two would wait for each other.
        if (before is not null && !junction.IsGranted(before))
        {
            Leave(car, turn);
            return false;
        }
        if (junction.IsGranted(car, turn))
            return true;
        // A car that is still far away shouldn't keep others waiting.
        if (metres > car.Way[next - 1].WaitsBefore + car.Speed * car.Speed / (2f * Brakes) + 0.5f * car.Speed + 2f)
            return false;
        if (!HasRoomBehind(car, turn) || IsSomebodyComing(car, turn))
        {
            junction.Withdraw(car, turn);
            return false;
        }
        if (!car.Turns.Contains(turn))
            car.Turns.Add(turn);
        return junction.Ask(car, turn);
    }

    void Leave(FlowingCar car, TrafficLane turn)
    {
        At(turn).Leave(car, turn);
        car.Turns.Remove(turn);
    }

    /// <summary>Whether there is room to leave the junction, so that no car has to stop on it.</summary>
    bool HasRoomBehind(FlowingCar car, TrafficLane turn)
    {
        const float slow = 2f; // m/s
        foreach (var lane in (ReadOnlySpan<TrafficLane>)[turn, turn.Next[0]])
            if (on[lane.Number] is { } those)
                foreach (var other in those)
                    if (other != car && other.Speed < slow && (lane.IsTurn || other.At < RoomBehind))
                        return false;
        return true;
    }

    /// <summary>
    /// Whether something that follows no lane is about to cross, mostly the player. It reserves no turn, and is too fast to brake for.
    /// </summary>
    bool IsSomebodyComing(FlowingCar car, TrafficLane turn)
    {
        const float quick = 4f; // In m/s.
        const float foresight = 4f; // In seconds.
        const float step = 0.25f; // In seconds.
        foreach (var other in Others)
        {
            if (other.Reach < HalfWidth || other.Car == car || other.Velocity.LengthSquared() < quick * quick)
                continue;
            // Anything that comes from behind has to brake itself.
            if (Vector3.Dot(Vector3.Normalize(other.Velocity), car.Forward) > 0.7f)
                continue;
            for (var soon = step; soon <= foresight; soon += step)
                if (turn.Meets(other.Place + other.Velocity * soon, other.Reach + HalfWidth + Beside, 0f) is not null)
                    return true;
        }
        return false;
    }

    void LeaveJunctions(FlowingCar car)
    {
        if (car.Lane.IsTurn || car.At < Clear)
            return;
        for (var i = car.Turns.Count - 1; i >= 0; i--)
        {
            if (car.Way.Contains(car.Turns[i]))
                continue;
            At(car.Turns[i]).Leave(car, car.Turns[i]);
            car.Turns.RemoveAt(i);
        }
    }
}
