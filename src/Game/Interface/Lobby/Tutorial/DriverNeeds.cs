using System.Numerics;
using Rigwork.AI;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Detects which of the driving hints the player needs at the moment.</summary>
[Runtime]
sealed class DriverNeeds
{
    /// <summary>Lateral acceleration of a calm driver in a bend, in m/s².</summary>
    const float SideGrip = 5f;

    /// <summary>Deceleration of a calm driver before a bend, in m/s².</summary>
    const float Braking = 5f;

    /// <summary>Time between the hint and the player's reaction.</summary>
    const float ReactionSeconds = 1.3f;

    /// <summary>Distance ahead within which bends are checked, in meters.</summary>
    const float Sight = 140f;

    /// <summary>Distance to a hairpin, in meters, below which the player needs the handbrake.</summary>
    const float HairpinSight = 30f;

    /// <summary>Radius, in meters, below which a bend counts as a hairpin.</summary>
    const float HairpinRadius = 32f;

    /// <summary>A bend is measured by comparing the road's direction this many points before it and after it.</summary>
    const int BendPoints = 3;

    const float HairpinFromKmh = 35f;
    const float StandsBelowKmh = 4f;
    const float SecondsUntilStuck = 3f;

    /// <summary>Share of the nitro bar that must be full before the nitro hint appears.</summary>
    const float EnoughNitro = 0.25f;

    float standingSeconds;
    bool hasSetOff;

    /// <summary>Whether the player has to brake now for a bend ahead.</summary>
    public bool IsTooFast { get; private set; }
    public bool IsAtHairpin { get; private set; }
    public bool HasNitro { get; private set; }
    public bool IsStanding => standingSeconds >= SecondsUntilStuck;
    public bool IsStillAtStart => IsStanding && !hasSetOff;
    public bool IsStuck => IsStanding && hasSetOff;

    /// <param name="seconds">Time since the last call.</param>
    public void Look(Vehicle car, VehicleAIPath? road, float seconds)
    {
        var kmh = MathF.Abs(car.Stats.currentSpeed);
        standingSeconds = kmh < StandsBelowKmh ? standingSeconds + seconds : 0f;
        hasSetOff |= kmh >= StandsBelowKmh;
        HasNitro = car.NOSBarValue >= EnoughNitro;
        IsTooFast = false;
        IsAtHairpin = false;
        if (!road || !road.Awaken)
            return;
        var (speed, index, spacing) = (kmh / 3.6f, road.ClosestSpacedPointIndex(car.Transform.Position), road.SpacedPointsSpacing);
        for (var ahead = 0f; ahead < Sight; ahead += spacing)
        {
            var radius = RadiusAt(road, index++);
            IsTooFast |= speed * speed > SideGrip * radius + 2f * Braking * MathF.Max(ahead - speed * ReactionSeconds, 0f);
            IsAtHairpin |= kmh > HairpinFromKmh && ahead < HairpinSight && radius < HairpinRadius;
        }
    }

    static float RadiusAt(VehicleAIPath road, int index)
    {
        var (arriving, leaving) = (DirectionAt(index - BendPoints), DirectionAt(index + BendPoints));
        var bend = MathF.Acos(Math.Clamp(Vector3.Dot(arriving, leaving), -1f, 1f));
        return 2f * BendPoints * road.SpacedPointsSpacing / MathF.Max(bend, 1e-3f);

        Vector3 DirectionAt(int i)
        {
            var point = road.GetSpacedPoint(road.LoopedPath ? i : Math.Clamp(i, 0, road.SpacedPointsCount - 1));
            return Vector3.Normalize(point.Curve.forward with { Y = 0f });
        }
    }
}
