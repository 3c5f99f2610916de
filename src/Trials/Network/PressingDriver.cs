using System.Numerics;
using Rigwork;
using Rigwork.Core;
using ZarnNetwork;

namespace ZarnTrials;

/// <summary>
/// Drives this player's car at 200 km/h beside the other player's. The driver of the second car steers into the first car every few
/// seconds.
/// </summary>
sealed class PressingDriver : Component
{
    /// <summary>In m/s.</summary>
    const float Speed = 55.6f;

    const float LapSeconds = 120f;

    /// <summary>Distance between the lanes, in meters.</summary>
    const float LaneSpacing = 4f;

    /// <summary>How far the second car tries to push into the first one, in meters.</summary>
    const float Overlap = 0.9f;

    const float TouchInterval = 5f;
    const float PressSeconds = 1.6f;

    /// <summary>
    /// Seconds after the start of a touch at which the cars begin to come side by side again. Until then, the target speed stays constant,
    /// so that any loss of speed comes from the touch.
    /// </summary>
    const float CatchUpStart = 2.8f;

    /// <summary>Seconds after the start of a touch at which the target speed becomes constant again.</summary>
    const float CatchUpEnd = 4f;

    /// <summary>Maximum change of speed while the cars come side by side, in m/s.</summary>
    const float MaxCatchUpSpeed = 1f;

    [Authored]
    public Func<NetworkClient> Client = null!;

    [Runtime]
    float lapBefore = float.MaxValue;

    [Runtime]
    bool isOnLap;

    /// <summary>Null until both cars are driving.</summary>
    [Runtime]
    public TouchMeter? Meter { get; private set; }

    public static Vector3 StartOf(int number) => new(LaneSpacing * number, 0.1f, 0f);

    protected override void OnPhysicsStep()
    {
        var client = Client();
        Vehicle? own = null;
        Vehicle? other = null;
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

    /// <summary>Starts a lap at full speed. Both cars do so at the same time.</summary>
    void Begin(Vehicle car, Vehicle other, Vector3 position)
    {
        var body = car.Rigidbody!;
        if (!isOnLap)
        {
            isOnLap = true;
            car.Enabled = true;
            body.IsKinematic = false;
            Vehicle.InputsAccess.SetOverrideInputs(car, true);
            Vehicle.InputsAccess.SetDirection(car, 1);
            car.RunEngine();
            Meter = car.SceneObject.AddComponent<TouchMeter>(m => m.Other = other);
            if (VehicleManager.Instance is { } manager)
                manager.PlayerTarget = car;
        }
        body.Position = position;
        body.Rotation = Quaternion.Identity;
        body.Velocity = Speed * Vector3.UnitZ;
        body.AngularVelocity = default;
        Meter!.Pause();
    }

    static void Drive(Vehicle car, Vehicle other, bool isSecond, float lap)
    {
        var (body, beside) = (car.Rigidbody!, other.Transform.Position);
        var isPressing = isSecond && lap % TouchInterval < PressSeconds;
        float lane;
        if (!isSecond)
            lane = 0f;
        else
            lane = isPressing ? beside.X + TouchMeter.WidthOf(car) - Overlap : LaneSpacing;
        var along = isSecond ? beside.Z : Speed * lap;
        var speed =
            Speed
            + (
                lap % TouchInterval is > CatchUpStart and < CatchUpEnd
                    ? Math.Clamp((along - body.Position.Z) * 0.5f, -MaxCatchUpSpeed, MaxCatchUpSpeed)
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
