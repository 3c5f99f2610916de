using System.Numerics;
using Rigwork.AI;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>What a race asks of its driver in this moment.</summary>
[Runtime]
sealed class DriverNeeds
{
    /// <summary>m/s² that a calm driver uses: across the road in a bend, and on the brakes before it.</summary>
    const float SideGrip = 5f,
        Braking = 5f;

    /// <summary>From the hint to the foot on the brake.</summary>
    const float ReactionSeconds = 1.3f;

    /// <summary>Metres ahead that he looks; a bend nearer than that and tighter than this radius is one for the handbrake.</summary>
    const float Sight = 140f,
        HairpinSight = 30f,
        HairpinRadius = 32f;

    /// <summary>Points to each side over which a bend is measured.</summary>
    const int BendReach = 3;
    const float HairpinFromKmh = 35f,
        StandsBelowKmh = 4f,
        SecondsUntilStuck = 3f;

    /// <summary>Share of the bar with which the nitro can be lit.</summary>
    const float EnoughNitro = 0.25f;

    float standingSeconds;
    bool hasSetOff;

    /// <summary>He must slow down now for a bend.</summary>
    public bool IsTooFast { get; private set; }
    public bool IsAtHairpin { get; private set; }
    public bool HasNitro { get; private set; }
    public bool IsStanding => standingSeconds >= SecondsUntilStuck;
    public bool IsStillAtStart => IsStanding && !hasSetOff;
    public bool IsStuck => IsStanding && hasSetOff;

    /// <param name="seconds">Since the last look.</param>
    public void Look(Vehicle car, VehicleAIPath? road, float seconds)
    {
        var kmh = MathF.Abs(car.Stats.currentSpeed);
        standingSeconds = kmh < StandsBelowKmh ? standingSeconds + seconds : 0f;
        hasSetOff |= kmh >= StandsBelowKmh;
        HasNitro = car.NOSBarValue >= EnoughNitro;
        (IsTooFast, IsAtHairpin) = (false, false);
        if (!road || !road.Awaken)
            return;
        var (speed, place, spacing) = (kmh / 3.6f, road.ClosestSpacedPointIndex(car.Transform.Position), road.SpacedPointsSpacing);
        for (var ahead = 0f; ahead < Sight; ahead += spacing)
        {
            var radius = RadiusAt(road, place++);
            IsTooFast |= speed * speed > SideGrip * radius + 2f * Braking * MathF.Max(ahead - speed * ReactionSeconds, 0f);
            IsAtHairpin |= kmh > HairpinFromKmh && ahead < HairpinSight && radius < HairpinRadius;
        }
    }

    static float RadiusAt(VehicleAIPath road, int index)
    {
        var (arriving, leaving) = (WayAt(index - BendReach), WayAt(index + BendReach));
        var bend = MathF.Acos(Math.Clamp(Vector3.Dot(arriving, leaving), -1f, 1f));
        return 2f * BendReach * road.SpacedPointsSpacing / MathF.Max(bend, 1e-3f);

        Vector3 WayAt(int i)
        {
            var point = road.GetSpacedPoint(road.LoopedPath ? i : Math.Clamp(i, 0, road.SpacedPointsCount - 1));
            return Vector3.Normalize(point.Curve.forward with { Y = 0f });
        }
    }
}
