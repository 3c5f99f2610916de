using System.Numerics;
using Rigwork;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>What a driver sees of others on his road: how fast he may go behind them, and on which side he gets by.</summary>
sealed class OthersAhead(RoadLine line, Vehicle own)
{
    /// <summary>Metres from middle to middle at which two cars pass each other, and which stay free behind one that stands.</summary>
    const float Apart = 2.5f, Behind = 6.5f;
    /// <summary>m/s² that he counts on, and m/s that another must be slower before he passes.</summary>
    const float Brakes = 4.5f, Slower = 2.5f;
    /// <summary>Metres that he goes to the side for it, to the left and to the right.</summary>
    static readonly float[] sides = [-3.4f, 2.6f];

    readonly record struct Other(float Ahead, float Aside, float Speed);

    readonly List<Other> seen = [];

    /// <summary>Metres to the right of the line.</summary>
    public float Aside { get; private set; }
    /// <summary>m/s.</summary>
    public float Fastest { get; private set; } = float.MaxValue;

    /// <param name="place">Index of the road's sample beside him.</param>
    public void Look(int place, float speed)
    {
        seen.Clear();
        var reach = 20f + speed * 4f;
        foreach (var vehicle in VehicleManager.Instance?.ActiveVehicles ?? [])
            if (vehicle && vehicle != own && vehicle.Rigidbody is { } body) See(vehicle.Transform.Position, body.Velocity);
        if (GP_Environment.Instance is { IsDestroyed: false } city)
        {
            foreach (var car in city.GetComponent<CityTraffic>()?.Driving ?? []) See(car.Transform.Position, car.Velocity);
            foreach (var one in city.GetComponent<Passersby>()?.Walking ?? []) See(one.Transform.Position, default);
        }
        (Aside, Fastest) = (0f, SpeedOn(0f, speed));
        if (Fastest > speed + 1f) return;
        foreach (var side in sides)
            if (SpeedOn(side, speed) is var there && there > Fastest + Slower) (Aside, Fastest) = (side, there);

        void See(Vector3 at, Vector3 velocity)
        {
            if (Vector3.DistanceSquared(at, own.Transform.Position) > reach * reach) return;
            var (nearest, least) = (place, float.MaxValue);
            for (var i = 0; i * line.SampleLength < reach; i++)
                if (Vector3.DistanceSquared(line[place + i].Position, at) is var away && away < least)
                    (nearest, least) = (place + i, away);
            var road = line[nearest];
            if (nearest > place) seen.Add(new((nearest - place) * line.SampleLength, Vector3.Dot(at - road.Position, road.Right),
                Vector3.Dot(velocity, road.Forward)));
        }
    }

    float SpeedOn(float aside, float speed)
    {
        var fastest = float.MaxValue;
        foreach (var other in seen)
        {
            if (MathF.Abs(other.Aside - aside) > Apart) continue;
            // Whoever comes towards him takes his part of the way, too.
            var free = other.Ahead - Behind - (other.Speed < -1f ? -other.Speed * other.Ahead / MathF.Max(speed - other.Speed, 1f) : 0f);
            var along = MathF.Max(other.Speed, 0f);
            fastest = MathF.Min(fastest, MathF.Sqrt(along * along + 2f * Brakes * MathF.Max(free - 0.4f * speed, 0f)));
        }
        return fastest;
    }
}
