using System.Numerics;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>Keeps the player's car ten metres behind a rival, from key T on, to see what his dust leaves of the road.</summary>
sealed class Tailgater : Component
{
    /// <summary>From his middle to the player's, metres: ten between their bumpers.</summary>
    const float Gap = 14.5f;

    /// <summary>Metres a second for each metre too many, at most so much faster or slower than he, and how fast that may change.</summary>
    const float Eagerness = 0.6f,
        MostFaster = 9f,
        Change = 12f;

    [Runtime]
    Vehicle? rival;

    protected override void OnStart() => Game.Current.Figures.Offer("gap", this, () => GapTo(rival) - Gap + 10f);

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
        var wanted = other.Velocity.Length() + Math.Clamp((GapTo(rival) - Gap) * Eagerness, -MostFaster, MostFaster);
        body.Velocity *= (speed + Math.Clamp(wanted - speed, -Change * Time.PhysicsStep, Change * Time.PhysicsStep)) / speed;
    }

    static float GapTo(Vehicle? rival) =>
        rival && RaceWatch.Player is { } own ? Vector3.Distance(rival.Transform.Position, own.Transform.Position) : 0f;

    /// <summary>Who is nearest.</summary>
    static Vehicle? FindRival() =>
        RaceModeManager
            .Instance!.spawnedRaceCars.Take(RaceModeManager.PlayerSlot)
            .Select(static one => one.spawnedRaceCars.Alive()?.GetComponent<Vehicle>())
            .Where(static car => car is not null)
            .MinBy(GapTo);
}
