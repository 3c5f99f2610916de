using System.Numerics;
using Rigwork;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>What a driver sees of others on his road: how fast he may go behind them, and on which side he gets by.</summary>
sealed partial class OthersAhead(RoadLine line, Vehicle own)
{
    /// <summary>Metres of room between two who pass each other, and half of what each needs.</summary>
    const float Between = 0.5f,
        HalfCar = 1f,
        HalfPerson = 0.35f;

    /// <summary>Metres from middle to middle that stay free behind one who stands.</summary>
    const float Behind = 6.5f;

    /// <summary>Seconds until he brakes, m/s² that he counts on then, and m/s that another must be slower before he passes.</summary>
    const float Reacts = 0.4f,
        Brakes = 4.5f,
        Slower = 2.5f;

    /// <summary>Metres that he goes to the side for it, to the left and to the right.</summary>
    static readonly float[] sides = [-3.4f, 2.6f];

    /// <param name="Ahead">Metres along the road from his own middle; behind him they are negative.</param>
    /// <param name="Aside">Metres to the right of the line.</param>
    /// <param name="Speed">m/s along the road.</param>
    /// <param name="Half">Half its width, metres.</param>
    readonly record struct Other(float Ahead, float Aside, float Speed, float Half, Vector3 Place, Vector3 Velocity)
    {
        public bool IsOn(float aside) => MathF.Abs(Aside - aside) < Between + HalfCar + Half;
    }

    readonly List<Other> seen = [];

    /// <summary>Metres to the right of the line.</summary>
    public float Aside { get; private set; }

    /// <summary>m/s.</summary>
    public float Fastest { get; private set; } = float.MaxValue;

    /// <summary>Among rivals: by on whatever side there is room.</summary>
    /// <param name="place">Index of the road's sample beside him.</param>
    public void Race(int place, float speed)
    {
        See(place, 20f + speed * 4f);
        (Aside, Fastest) = (0f, SpeedOn(0f, speed));
        if (Fastest > speed + 1f)
            return;
        foreach (var side in sides)
            if (SpeedOn(side, speed) is var there && there > Fastest + Slower)
                (Aside, Fastest) = (side, there);
    }

    void See(int place, float reach)
    {
        seen.Clear();
        foreach (var vehicle in VehicleManager.Instance?.ActiveVehicles ?? [])
            if (vehicle && vehicle != own && vehicle.Rigidbody is { } body)
                See(vehicle.Transform.Position, body.Velocity, HalfCar);
        if (GP_Environment.Instance is not { IsDestroyed: false } city)
            return;
        foreach (var car in city.GetComponent<CityTraffic>()?.Driving ?? [])
            See(car.Transform.Position, car.Velocity, HalfCar);
        foreach (var one in city.GetComponent<Passersby>()?.Walking ?? [])
            See(one.Transform.Position, one.Velocity, HalfPerson);

        void See(Vector3 at, Vector3 velocity, float half)
        {
            if (Vector3.DistanceSquared(at, own.Transform.Position) > reach * reach)
                return;
            if (Along(place, reach, at) is { } here)
                seen.Add(new(here.Ahead, here.Aside, Vector3.Dot(velocity, here.Road.Forward), half, at, velocity));
        }
    }

    /// <summary>Where somebody is along the road; none beyond what one sees of it.</summary>
    (RoadSample Road, float Ahead, float Aside)? Along(int place, float reach, Vector3 at)
    {
        const float behind = 12f; // metres
        var (nearest, least, last) = (0, float.MaxValue, (int)(reach / line.SampleLength));
        for (var i = -(int)(behind / line.SampleLength); i <= last; i++)
            if (Vector3.DistanceSquared(line[place + i].Position, at) is var away && away < least)
                (nearest, least) = (i, away);
        var road = line[place + nearest];
        var off = at - road.Position;
        return nearest == last ? null : (road, nearest * line.SampleLength + Vector3.Dot(off, road.Forward), Vector3.Dot(off, road.Right));
    }

    float SpeedOn(float aside, float speed)
    {
        var fastest = float.MaxValue;
        foreach (var other in seen)
        {
            if (other.Ahead <= 0f || !other.IsOn(aside))
                continue;
            fastest = MathF.Min(fastest, SpeedBehind(other, speed));
        }
        return fastest;
    }

    static float SpeedBehind(in Other other, float speed)
    {
        var along = MathF.Max(other.Speed, 0f);
        return MathF.Sqrt(along * along + 2f * Brakes * MathF.Max(UntilMet(other, speed) - Behind - Reacts * speed, 0f));
    }

    /// <summary>Metres: whoever comes towards him takes his part of the way, too.</summary>
    static float UntilMet(in Other other, float speed) =>
        other.Speed < -1f ? other.Ahead * (1f + other.Speed / MathF.Max(speed - other.Speed, 1f)) : other.Ahead;
}
