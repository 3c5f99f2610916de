using System.Numerics;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>
/// Drives along a road like a human player: looks some way ahead, decides about eight times per second, and acts after a reaction time.
/// Keys are either up or down; a gamepad's stick and triggers take any value.
/// </summary>
public sealed class ScriptedDriver(Game game, RoadLine line, Vehicle car, Gamepad? gamepad, Courage courage)
{
    const float DecisionSeconds = 0.12f;
    const float ReactionSeconds = 0.15f;

    /// <summary>
    /// Short presses of a steering key imitate a slightly deflected stick. The key is held for a share of the time: the stick's deflection,
    /// 0 to 1, times this value.
    /// </summary>
    const float KeyForStick = 2f;

    /// <summary>Seconds that the car stands still before it backs up.</summary>
    const float HesitationSeconds = 1.5f;

    /// <summary>Seconds that the car backs up.</summary>
    const float BackingSeconds = 2.2f;

    /// <summary>Seconds of trying to get away from a place before the driver asks for a reset.</summary>
    const float MaxTrySeconds = 14f;

    /// <summary>Distance, in meters, above which the car has gotten away from the place where it was held up.</summary>
    const float AwayDistance = 10f;

    /// <summary>Grip that the driver expects on loose ground, relative to asphalt.</summary>
    const float LooseGrip = 0.65f;

    /// <summary>Share of the tires' grip that the driver uses in bends and for braking.</summary>
    readonly (float Bends, float Braking) gripShare = courage switch
    {
        Courage.Careful => (0.5f, 0.35f),
        Courage.Middling => (0.65f, 0.45f),
        _ => (0.8f, 0.6f),
    };

    /// <summary>Additional speed limit of the driver, in m/s.</summary>
    public Func<RoadSample, float>? Limit { get; init; }

    /// <summary>
    /// Whether the game decides where a reset puts the car. Otherwise, a reset puts it on the road that the driver follows.
    /// </summary>
    public bool IsPutBackByGame { get; init; }

    /// <summary>Whether the driver stays in lane behind others and waits for them, instead of racing them.</summary>
    public bool IsInTraffic { get; init; }

    /// <summary>Whether the driver backs up and tries again when held up, before asking for a reset.</summary>
    public bool IsPatient { get; init; }

    /// <summary>Whether a patient driver asks for a reset only after trying to get away for a while.</summary>
    public bool ResetsLate { get; init; }

    readonly OthersAhead others = new(line, car);
    readonly Queue<(float Due, float Steer, float Pedal)> decided = [];
    float time;
    float nextDecision;
    float lastSpeed;
    float standing;
    float keyUp;
    float backsUntil;
    float triedSeconds;
    Vector3 triedAt;

    /// <summary>Index of the road sample beside the car.</summary>
    public int Place { get; private set; } = Nearest(line, car.Transform.Position);

    /// <summary>Offset from the middle of the road, in meters to the right.</summary>
    public float Offset => Vector3.Dot(car.Transform.Position - line[Place].Position, line[Place].Right);

    /// <summary>Must be called before each frame.</summary>
    public void Frame(float seconds)
    {
        time += seconds;
        FollowRoad();
        if (time >= nextDecision)
            Decide();
        while (decided.TryPeek(out var one) && one.Due <= time)
        {
            decided.Dequeue();
            Act(one.Steer, one.Pedal);
            keyUp = time + MathF.Min(KeyForStick * MathF.Abs(one.Steer), 1f) * DecisionSeconds;
        }
        if (gamepad is null && time >= keyUp)
            Steer(Key.None);
        // Let a reset put a stuck car back on the driver's road.
        if (!IsPutBackByGame)
        {
            var road = line[Place];
            (car.inRace, car.nearPathPosition, car.nearPathRotation) = (true, road.At(0f, 0.3f), Rotations.Look(road.Forward));
        }
        var isWaiting = IsInTraffic && others.IsWaiting;
        standing = car.Stats.currentSpeed < 3f && !isWaiting ? standing + seconds : 0f;
        // A car that backs up and tries again keeps moving, but doesn't get away.
        if (Vector3.Distance(car.Transform.Position, triedAt) > AwayDistance)
        {
            triedAt = car.Transform.Position;
            triedSeconds = 0f;
        }
        else if (!isWaiting)
            triedSeconds += seconds;
        game.Input.Set(Key.R, standing > 3f && !ResetsLate || IsPatient && triedSeconds > MaxTrySeconds);
        if (standing > 3.2f)
            standing = 0f;
        if (triedSeconds > MaxTrySeconds + 0.2f)
            triedSeconds = 0f;
    }

    void FollowRoad()
    {
        while (Away(Place + 1) < Away(Place))
            Place = (Place + 1) % line.Samples.Length;
        while (Away(Place - 1) < Away(Place))
            Place = (Place - 1 + line.Samples.Length) % line.Samples.Length;

        float Away(int index) => Vector3.DistanceSquared(line[index].Position, car.Transform.Position);
    }

    static int Nearest(RoadLine line, Vector3 position) =>
        Enumerable.Range(0, line.Samples.Length).MinBy(i => Vector3.DistanceSquared(line.Samples[i].Position, position));

    void Decide()
    {
        nextDecision = time + DecisionSeconds;
        var speed = car.Stats.currentSpeed / 3.6f;
        var free = MaxRoadSpeed(speed);
        if (IsInTraffic)
            others.KeepLane(Place, speed, free, DecisionSeconds);
        else
            others.Race(Place, speed);
        // After a reset, the car might face the same obstacle again, so back up first.
        if (IsPatient && standing > HesitationSeconds && time > backsUntil + HesitationSeconds)
            backsUntil = time + BackingSeconds;
        if (time < backsUntil)
        {
            decided.Enqueue((time + ReactionSeconds, -Steer(speed), -1f));
            return;
        }
        decided.Enqueue((time + ReactionSeconds, Steer(speed), Pedal(speed, MathF.Min(free, others.MaxSpeed))));
    }

    /// <summary>
    /// Returns the steering toward a point ahead, corrected by the difference between the required and the actual yaw rate.
    /// </summary>
    float Steer(float speed)
    {
        var there = line.AtDistance(line[Place].Distance + 6f + speed * 0.8f);
        var target = there.Position + there.Right * others.Aside;
        var offset = car.Transform.InverseTransformPoint(target);
        var bend = 2f * MathF.Sin(MathF.Atan2(offset.X, offset.Z)) / MathF.Max(offset.Length(), 1f);
        var missing = bend * speed - car.Stats.localAngularVelocity.Y;
        const float correction = 0.25f; // Share of full lock for each rad/s that is missing.
        var fullLock = MathF.Max(car.Stats.maximumSteerAngle, 1f) * (MathF.PI / 180f);
        var steer = MathF.Atan(bend * car.WheelBase) / fullLock + correction * missing;
        return MathF.Abs(steer) < 0.04f ? 0f : Math.Clamp(steer, -1f, 1f);
    }

    float MaxRoadSpeed(float speed)
    {
        var wheel = car.Wheels[0].Instance!;
        var grip =
            9.81f
            * wheel.grip
            * (wheel.TireCompound?.wheelColliderSidewaysFriction.stiffness ?? 1f)
            * (line[Place].Design.Surface == Ground.Asphalt ? 1f : LooseGrip);
        var maxSpeed = 90f;
        for (var ahead = 0f; ahead < 300f; ahead += 6f)
        {
            var there = line.AtDistance(line[Place].Distance + ahead);
            var through = gripShare.Bends * grip / MathF.Max(MathF.Abs(there.Curvature), 0.0005f);
            if (Limit is not null)
                through = MathF.Min(through, MathF.Pow(Limit(there), 2f));
            maxSpeed = MathF.Min(maxSpeed, MathF.Sqrt(through + 2f * gripShare.Braking * grip * MathF.Max(ahead - speed * 0.4f, 0f)));
        }
        return maxSpeed;
    }

    float Pedal(float speed, float maxSpeed)
    {
        // Anticipate the speed at the moment when the foot has moved.
        var soon = speed + (speed - lastSpeed) / DecisionSeconds * 0.35f;
        lastSpeed = speed;
        if (gamepad is null)
        {
            if (soon < maxSpeed - 1f)
                return 1f;
            return soon > maxSpeed + 1f ? -1f : 0f;
        }
        return Math.Clamp((maxSpeed - soon) / 3f, -1f, 1f);
    }

    void Steer(Key key)
    {
        game.Input.Set(Key.A, key == Key.A);
        game.Input.Set(Key.D, key == Key.D);
    }

    void Act(float steer, float pedal)
    {
        if (gamepad is null)
        {
            Steer(
                steer switch
                {
                    < 0f => Key.A,
                    > 0f => Key.D,
                    _ => Key.None,
                }
            );
            game.Input.Set(Key.W, pedal > 0f);
            game.Input.Set(Key.S, pedal < 0f);
            return;
        }
        gamepad.SetAxis(GamepadControl.LeftStickLeft, GamepadControl.LeftStickRight, steer);
        gamepad.SetAxis(GamepadControl.LeftTrigger, GamepadControl.RightTrigger, pedal);
    }
}
