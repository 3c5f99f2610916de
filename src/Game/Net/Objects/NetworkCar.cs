using Rigwork;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>
/// What a car of a match shows: for those that are driven elsewhere its wheels' turning and steering, for all its
/// crashes and its arrow on the map. Looks after computer drivers who are stuck.
/// </summary>
public sealed partial class NetworkCar : NetworkComponent
{
    /// <summary>Degrees a second for each round a minute.</summary>
    const float DegreesPerRpm = 6f;

    /// <summary>Seconds between two words about wheels and steering.</summary>
    const float Interval = 0.05f;

    /// <summary>Degrees; smaller changes aren't sent.</summary>
    const float LeastSteering = 0.1f;

    /// <summary>Seconds of driving backwards after which a computer driver is put back on the road.</summary>
    const float requiredReverseTime = 3f;

    /// <summary>At 320 km/h it is 2,500.</summary>
    [Synced(IsOwners = true), Within(-2500, 2500)]
    public float wheelRpm
    {
        get;
        private set => Set(ref field, value, bit: 1);
    }

    [Synced]
    public float frontYRot
    {
        get;
        private set => Set(ref field, value, bit: 2);
    }

    [Synced]
    public float steerAngle
    {
        get;
        private set => Set(ref field, value, bit: 4);
    }

    /// <summary>The driver is on the brake.</summary>
    [Synced(IsOwners = true, Hook = nameof(OnBraked))]
    public bool braked
    {
        get;
        private set => Set(ref field, value, bit: 8);
    }

    [Runtime]
    Vehicle? vehicle;

    [Runtime]
    bool hasTriggeredThisReverse;

    [Runtime]
    float reverseTime,
        lastAngle,
        untilNext;

    /// <summary>Degrees by which the wheels of a watched car are turned.</summary>
    [Runtime]
    float rolled,
        steered;

    Vehicle Vehicle => vehicle ??= GetComponent<Vehicle>()!;

    protected override void OnEnabled() => Hear(Events.GamePlay.RacingColliderEnabled, ShowArrow);

    /// <summary>Held until the start of its mode lets it go.</summary>
    protected override void OnStartClient()
    {
        if (GetComponent<RigidBody>() is { } body)
            body.IsKinematic = true;
        if (!IsServer && CarManager.Instance.Alive() is { } cars && GetComponent<CarProperties>() is { } car)
            cars.Describe(car);
        if (
            GamePlayManager.Mode
                is GamePlayManager.GameModeEnum.race
                    or GamePlayManager.GameModeEnum.parking
                    or GamePlayManager.GameModeEnum.onlineRace
            || GetComponent<TankAuthority>() is { isControlled: true }
        )
            SeatDriver();
        // Only races and levels hold the cars back first.
        if (
            GamePlayManager.Instance
            is not {
                IsDestroyed: false,
                gameModeEnum: GamePlayManager.GameModeEnum.race
                    or GamePlayManager.GameModeEnum.parking
                    or GamePlayManager.GameModeEnum.onlineRace
            }
        )
            ShowArrow();
    }

    internal void SeatDriver()
    {
        var isOwn = GetComponent<PlayerMatchData>() is { IsOwn: true };
        var shared = GetComponent<TankAuthority>()?.driver ?? default;
        CarDrivers.Seat(
            Vehicle,
            isOwn && InventoryManager.OwnLook is { } own ? own
                : shared.Clothes is null ? DriverLook.Stranger((int)Identity.NetId)
                : shared.ToDriver()
        );
    }

    // ---- Where it is driven ----

    protected override void OnPhysicsStep()
    {
        if (!IsClient && !IsServer)
            return;
        if (starterCrashTime > 0f)
            starterCrashTime -= Time.Delta;
        if (!IsSimulatedHere)
            return;
        braked = Vehicle.Inputs.Brake > 0f;
        untilNext -= Time.Delta;
        if (untilNext <= 0f)
            TellWheels();
        if (!IsLocalPlayer && Vehicle.IsAI && RaceModeManager.Instance is { IsDestroyed: false, countDownCompleted: true })
            CheckStuckReset();
    }

    /// <summary>Once for each time that he drives backwards.</summary>
    void CheckStuckReset()
    {
        if (!Vehicle.Stats.isReversing)
        {
            (reverseTime, hasTriggeredThisReverse) = (0f, false);
            return;
        }
        reverseTime += Time.Delta;
        if (hasTriggeredThisReverse || reverseTime < requiredReverseTime)
            return;
        hasTriggeredThisReverse = Vehicle.resetter = true;
    }

    void TellWheels()
    {
        untilNext += Interval;
        wheelRpm = MathF.Round(Vehicle.Wheels[0].Instance!.RPM); // A standing car has nothing to tell.
        var angle = Vehicle.Stats.steerAngle;
        if (MathF.Abs(angle - lastAngle) <= LeastSteering)
            return;
        lastAngle = angle;
        if (IsServer)
            steerAngle = angle;
        else
            CmdSetSteerAngle(angle);
    }

    [Command]
    public void CmdSetSteerAngle([Within(-60, 60)] float angle)
    {
        if (ToServer(angle))
            return;
        steerAngle = angle;
    }

    // ---- Where it is watched ----

    protected override void OnFrame()
    {
        if (!IsClient)
            return;
        Vehicle.isDrivenElsewhere = IsWatched;
        if (IsWatched)
            TurnWheels();
    }

    /// <summary>They stay where they rest; no spring moves them.</summary>
    void TurnWheels()
    {
        steered += (steerAngle - steered) * (1f - MathF.Exp(-Time.Delta / Interval));
        rolled = (rolled + wheelRpm * DegreesPerRpm * Time.Delta) % 360f;
        foreach (var wheel in Vehicle.Wheels)
        {
            wheel.Instance!.wheelRenderer = false;
            if (wheel.Model)
                wheel.Model.LocalRotation =
                    Rotations.FromEuler(new(0f, wheel.IsFrontWheel ? steered : 0f, 0f)) * Rotations.FromEuler(new(rolled, 0f, 0f));
        }
    }

    /// <summary>Lights the lamps.</summary>
    void OnBraked(bool old, bool now)
    {
        if (!IsSimulatedHere)
            Vehicle.InputsAccess.SetBrakePedal(Vehicle, now ? 1f : 0f);
    }
}
