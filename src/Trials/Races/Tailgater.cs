using System.Numerics;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>
/// Once T has been pressed, keeps the player's car ten meters behind a rival, to check how much of the road is visible through the rival's
/// dust.
/// </summary>
sealed class Tailgater : Component
{
    /// <summary>Distance between the centers of the cars, in meters. Leaves ten meters between the bumpers.</summary>
    const float Gap = 14.5f;

    /// <summary>Speed relative to the rival for each meter of error in the distance, in m/s.</summary>
    const float SpeedPerMeter = 0.6f;

    /// <summary>Maximum difference from the rival's speed, in m/s.</summary>
    const float MaxSpeedDifference = 9f;

    /// <summary>Maximum acceleration, in m/s².</summary>
    const float MaxAcceleration = 12f;

    [Runtime]
    Vehicle? rival;

    protected override void OnStart() => Game.Current.NamedValues.Offer("gap", this, () => GapTo(rival) - Gap + 10f);

    protected override void OnFrame()
    {
        if (Game.Current.Input[Key.T].WentDown)
            rival = FindRival();
    }

    protected override void OnPhysicsStep()
    {
        if (!rival || RaceWatch.Player is not { Rigidbody: { } body } || rival.Rigidbody is not { } other)
            return;
        var speed = body.Velocity.Length();
        if (speed < 3f)
            return;
        var wanted = other.Velocity.Length() + Math.Clamp((GapTo(rival) - Gap) * SpeedPerMeter, -MaxSpeedDifference, MaxSpeedDifference);
        body.Velocity *=
            (speed + Math.Clamp(wanted - speed, -MaxAcceleration * Time.PhysicsStep, MaxAcceleration * Time.PhysicsStep)) / speed;
    }

    static float GapTo(Vehicle? rival) =>
        rival && RaceWatch.Player is { } own ? Vector3.Distance(rival.Transform.Position, own.Transform.Position) : 0f;

    /// <summary>Returns the nearest rival.</summary>
    static Vehicle? FindRival() =>
        RaceModeManager
            .Instance!.spawnedRaceCars.Take(RaceModeManager.PlayerSlot)
            .Select(static one => one.spawnedRaceCars.Alive()?.GetComponent<Vehicle>())
            .Where(static car => car is not null)
            .MinBy(GapTo);
}
