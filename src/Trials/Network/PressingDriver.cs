using System.Numerics;
using Rigwork;
using Rigwork.Core;
using ZarnNetwork;

namespace ZarnTrials;

/// <summary>Drives this player's car at 200 km/h beside the other's; in the second car it steers into the first every few
/// seconds.</summary>
sealed class PressingDriver : Component
{
    const float Speed = 55.6f,
        LapSeconds = 120f; // m/s

    /// <summary>Metres between the lanes, and by how much the second car wants to be where the first one is.</summary>
    const float Lane = 4f,
        Overlap = 0.9f;
    const float TouchesEvery = 5f,
        PressesFor = 1.6f;

    /// <summary>Seconds in each of these in which the cars come side by side again: around a touch the pedal rests, so that what is lost is
    /// the touch's.</summary>
    const float CatchesUpFrom = 2.8f,
        CatchesUpTo = 4f,
        CatchesUpBy = 1f; // m/s

    [Authored]
    public Func<NetworkClient> Client = null!;

    [Runtime]
    float lapBefore = float.MaxValue;

    [Runtime]
    bool isOnLap;

    /// <summary>Once both are on their way.</summary>
    [Runtime]
    public TouchMeter? Meter { get; private set; }

    public static Vector3 StartOf(int number) => new(Lane * number, 0.1f, 0f);

    protected override void OnPhysicsStep()
    {
        var client = Client();
        Vehicle? own = null,
            other = null;
        foreach (var one in client.Spawned.Values)
            if (!one || one.GetComponent<Vehicle>() is not { } car)
                continue;
            else if (one.IsOwned)
                own = car;
            else
                other = car;
        if (own is null || other is null)
            return;

        var lap = (float)(client.ServerNow % LapSeconds);
        var isSecond = own.GetComponent<NetworkIdentity>()!.NetId > other.GetComponent<NetworkIdentity>()!.NetId;
        if (lap < lapBefore)
            Begin(own, other, StartOf(isSecond ? 1 : 0) + Speed * lap * Vector3.UnitZ);
        lapBefore = lap;
        if (isOnLap)
            Drive(own, other, isSecond, lap);
    }

    /// <summary>Both at once, at full speed.</summary>
    void Begin(Vehicle car, Vehicle other, Vector3 place)
    {
        var body = car.Rigidbody!;
        if (!isOnLap)
        {
            (isOnLap, car.Enabled, body.IsKinematic) = (true, true, false);
            Vehicle.InputsAccess.SetOverrideInputs(car, true);
            Vehicle.InputsAccess.SetDirection(car, 1);
            car.RunEngine();
            Meter = car.SceneObject.AddComponent<TouchMeter>(m => m.Other = other);
            if (VehicleManager.Instance is { } manager)
                manager.PlayerTarget = car;
        }
        (body.Position, body.Rotation) = (place, Quaternion.Identity);
        (body.Velocity, body.AngularVelocity) = (Speed * Vector3.UnitZ, default);
        Meter!.Pause();
    }

    static void Drive(Vehicle car, Vehicle other, bool isSecond, float lap)
    {
        var (body, beside) = (car.Rigidbody!, other.Transform.Position);
        var isPressing = isSecond && lap % TouchesEvery < PressesFor;
        var lane =
            !isSecond ? 0f
            : isPressing ? beside.X + TouchMeter.WidthOf(car) - Overlap
            : Lane;
        var along = isSecond ? beside.Z : Speed * lap;
        var speed =
            Speed
            + (
                lap % TouchesEvery is > CatchesUpFrom and < CatchesUpTo
                    ? Math.Clamp((along - body.Position.Z) * 0.5f, -CatchesUpBy, CatchesUpBy)
                    : 0f
            );
        Vehicle.InputsAccess.SetFuelPedal(car, Math.Clamp(0.5f + speed - body.Velocity.Z, 0f, 1f));

        var ahead = car.Transform.Forward;
        var heading = Math.Clamp((lane - body.Position.X) * 0.03f, -0.04f, 0.04f);
        Vehicle.InputsAccess.SetSteeringWheel(
            car,
            Math.Clamp((heading - MathF.Atan2(ahead.X, ahead.Z)) * 6f - body.AngularVelocity.Y * 0.5f, -1f, 1f)
        );
    }
}
