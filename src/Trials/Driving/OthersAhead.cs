using System.Numerics;
using Rigwork;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>What a driver sees of others on the road: determines the maximum speed behind them, and the side on which to pass.</summary>
sealed partial class OthersAhead(RoadLine line, Vehicle own)
{
    /// <summary>Minimum gap between two cars side by side, in meters.</summary>
    const float MinSideGap = 0.5f;

    /// <summary>Half the width of a car, in meters.</summary>
    const float HalfCar = 1f;

    /// <summary>Half the width of a pedestrian, in meters.</summary>
    const float HalfPerson = 0.35f;

    /// <summary>Minimum distance to a standing car, in meters between the centers.</summary>
    const float MinStandingGap = 6.5f;

    /// <summary>Reaction time before braking, in seconds.</summary>
    const float ReactionSeconds = 0.4f;

    /// <summary>Planned deceleration, in m/s².</summary>
    const float Deceleration = 4.5f;

    /// <summary>Difference in speed, in m/s, above which passing is worthwhile.</summary>
    const float MinSpeedGain = 2.5f;

    /// <summary>Offsets for passing, in meters to the right.</summary>
    static readonly float[] sides = [-3.4f, 2.6f];

    /// <param name="Ahead">Distance along the road, in meters between the centers. Negative behind the driver.</param>
    /// <param name="Aside">Offset from the line, in meters to the right.</param>
    /// <param name="Speed">Speed along the road, in m/s.</param>
    /// <param name="HalfWidth">Half the width, in meters.</param>
    readonly record struct Other(float Ahead, float Aside, float Speed, float HalfWidth, Vector3 Place, Vector3 Velocity)
    {
        public bool IsOn(float aside) => MathF.Abs(Aside - aside) < MinSideGap + HalfCar + HalfWidth;
    }

    readonly List<Other> seen = [];

    /// <summary>Offset from the line at which to drive, in meters to the right.</summary>
    public float Aside { get; private set; }

    /// <summary>Maximum speed because of others, in m/s.</summary>
    public float MaxSpeed { get; private set; } = float.MaxValue;

    /// <summary>Passes rivals on either side, wherever there is room.</summary>
    /// <param name="index">Index of the road sample beside the car.</param>
    public void Race(int index, float speed)
    {
        See(index, 20f + speed * 4f);
        (Aside, MaxSpeed) = (0f, SpeedOn(0f, speed));
        if (MaxSpeed > speed + 1f)
            return;
        foreach (var side in sides)
            if (SpeedOn(side, speed) is var there && there > MaxSpeed + MinSpeedGain)
            {
                Aside = side;
                MaxSpeed = there;
            }
    }

    void See(int index, float reach)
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

        void See(Vector3 at, Vector3 velocity, float halfWidth)
        {
            if (Vector3.DistanceSquared(at, own.Transform.Position) > reach * reach)
                return;
            if (Along(index, reach, at) is { } here)
                seen.Add(new(here.Ahead, here.Aside, Vector3.Dot(velocity, here.Road.Forward), halfWidth, at, velocity));
        }
    }

    /// <summary>Returns the position of a point along the road, or null if it's beyond the visible part.</summary>
    (RoadSample Road, float Ahead, float Aside)? Along(int index, float reach, Vector3 at)
    {
        const float behind = 12f; // meters
        var (nearest, nearestDistance, last) = (0, float.MaxValue, (int)(reach / line.SampleLength));
        for (var i = -(int)(behind / line.SampleLength); i <= last; i++)
            if (Vector3.DistanceSquared(line[index + i].Position, at) is var distanceSquared && distanceSquared < nearestDistance)
            {
                nearest = i;
                nearestDistance = distanceSquared;
            }
        var road = line[index + nearest];
        var off = at - road.Position;
        return nearest == last ? null : (road, nearest * line.SampleLength + Vector3.Dot(off, road.Forward), Vector3.Dot(off, road.Right));
    }

    float SpeedOn(float aside, float speed)
    {
        var maxSpeed = float.MaxValue;
        foreach (var other in seen)
        {
            if (other.Ahead <= 0f || !other.IsOn(aside))
                continue;
            maxSpeed = MathF.Min(maxSpeed, SpeedBehind(other, speed));
        }
        return maxSpeed;
    }

    static float SpeedBehind(in Other other, float speed)
    {
        var along = MathF.Max(other.Speed, 0f);
        return MathF.Sqrt(
            along * along + 2f * Deceleration * MathF.Max(UntilMet(other, speed) - MinStandingGap - ReactionSeconds * speed, 0f)
        );
    }

    /// <summary>Distance until the driver reaches the other car, in meters. An oncoming car covers part of it.</summary>
    static float UntilMet(in Other other, float speed) =>
        other.Speed < -1f ? other.Ahead * (1f + other.Speed / MathF.Max(speed - other.Speed, 1f)) : other.Ahead;
}
