using System.Numerics;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>
/// Drives round a road as somebody at home would: the eyes rest some way ahead, decisions come eight times a second and
/// reach the hands late. With keys each one is down or up; with a stick and triggers it is as much as wanted.
/// </summary>
public sealed class ScriptedDriver(Game game, RoadLine line, Vehicle car, Gamepad? gamepad, Courage courage)
{
    const float DecisionSeconds = 0.12f,
        ReactionSeconds = 0.15f;

    /// <summary>Keys are tapped: how long one is down, of the time until the next decision, for what a stick would do.</summary>
    const float KeyForStick = 2f;

    /// <summary>Seconds that he stands before he backs up, and for which he does.</summary>
    const float Hesitates = 1.5f,
        BackingSeconds = 2.2f;

    /// <summary>Seconds for which he tries to get away from a place, and metres from there that count as gone.</summary>
    const float Tries = 14f,
        Gone = 10f;

    /// <summary>What anybody expects of loose ground, against asphalt.</summary>
    const float LooseGrip = 0.65f;

    /// <summary>Share of the tyres' grip, in bends and on the brakes.</summary>
    readonly (float Bends, float Braking) trust = courage switch
    {
        Courage.Careful => (0.5f, 0.35f),
        Courage.Middling => (0.65f, 0.45f),
        _ => (0.8f, 0.6f),
    };

    /// <summary>What he allows himself where the road would allow more, m/s.</summary>
    public Func<RoadSample, float>? Limit { get; init; }

    /// <summary>The game says where a reset leads, not the road he follows.</summary>
    public bool IsPutBackByGame { get; init; }

    /// <summary>He is in no hurry: he follows others in his lane, and waits for them. Else he races them.</summary>
    public bool IsInTraffic { get; init; }

    /// <summary>Where something holds him up he backs off and tries again, before he asks to be put back.</summary>
    public bool IsPatient { get; init; }

    /// <summary>He thinks of the key that puts a car back only after many tries.</summary>
    public bool AsksLate { get; init; }

    readonly OthersAhead others = new(line, car);
    readonly Queue<(float Due, float Steer, float Pedal)> decided = [];
    float time,
        nextDecision,
        lastSpeed,
        standing,
        keyUp,
        backsUntil,
        tried;
    Vector3 triedAt;

    /// <summary>Index of the road's sample beside the car.</summary>
    public int Place { get; private set; } = Nearest(line, car.Transform.Position);

    /// <summary>Metres to the right of the middle of the road.</summary>
    public float Beside => Vector3.Dot(car.Transform.Position - line[Place].Position, line[Place].Right);

    /// <summary>Before each frame.</summary>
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
        // Stuck: who doesn't know the way out takes the reset, back to the road.
        if (!IsPutBackByGame)
        {
            var road = line[Place];
            (car.inRace, car.nearPathPosition, car.nearPathRotation) = (true, road.At(0f, 0.3f), Rotations.Look(road.Forward));
        }
        var isWaiting = IsInTraffic && others.IsWaiting;
        standing = car.Stats.currentSpeed < 3f && !isWaiting ? standing + seconds : 0f;
        // Who backs off and tries again moves all the time, and stays where he is.
        if (Vector3.Distance(car.Transform.Position, triedAt) > Gone)
            (triedAt, tried) = (car.Transform.Position, 0f);
        else if (!isWaiting)
            tried += seconds;
        game.Input.Set(Key.R, standing > 3f && !AsksLate || IsPatient && tried > Tries);
        if (standing > 3.2f)
            standing = 0f;
        if (tried > Tries + 0.2f)
            tried = 0f;
    }

    void FollowRoad()
    {
        while (Away(Place + 1) < Away(Place))
            Place = (Place + 1) % line.Samples.Length;
        while (Away(Place - 1) < Away(Place))
            Place = (Place - 1 + line.Samples.Length) % line.Samples.Length;

        float Away(int place) => Vector3.DistanceSquared(line[place].Position, car.Transform.Position);
    }

    static int Nearest(RoadLine line, Vector3 position) =>
        Enumerable.Range(0, line.Samples.Length).MinBy(i => Vector3.DistanceSquared(line.Samples[i].Position, position));

    void Decide()
    {
        nextDecision = time + DecisionSeconds;
        var speed = car.Stats.currentSpeed / 3.6f;
        var free = FastestOnRoad(speed);
        if (IsInTraffic)
            others.KeepLane(Place, speed, free, DecisionSeconds);
        else
            others.Race(Place, speed);
        // Where the game puts him back, he'd stand before the same thing again.
        if (IsPatient && standing > Hesitates && time > backsUntil + Hesitates)
            backsUntil = time + BackingSeconds;
        if (time < backsUntil)
        {
            decided.Enqueue((time + ReactionSeconds, -Steer(speed), -1f));
            return;
        }
        decided.Enqueue((time + ReactionSeconds, Steer(speed), Pedal(speed, MathF.Min(free, others.Fastest))));
    }

    /// <summary>The turn that leads to where the eyes rest, against the turn that the car makes now.</summary>
    float Steer(float speed)
    {
        var there = line.AtDistance(line[Place].Distance + 6f + speed * 0.8f);
        var target = there.Position + there.Right * others.Aside;
        var way = car.Transform.InverseTransformPoint(target);
        var bend = 2f * MathF.Sin(MathF.Atan2(way.X, way.Z)) / MathF.Max(way.Length(), 1f);
        var missing = bend * speed - car.Stats.localAngularVelocity.Y;
        const float correction = 0.25f; // of the lock for each rad/s that is missing
        var fullLock = MathF.Max(car.Stats.maximumSteerAngle, 1f) * (MathF.PI / 180f);
        var steer = MathF.Atan(bend * car.WheelBase) / fullLock + correction * missing;
        return MathF.Abs(steer) < 0.04f ? 0f : Math.Clamp(steer, -1f, 1f);
    }

    float FastestOnRoad(float speed)
    {
        var tyre = car.Wheels[0].Instance!;
        var grip =
            9.81f
            * tyre.grip
            * (tyre.TireCompound?.wheelColliderSidewaysFriction.stiffness ?? 1f)
            * (line[Place].Design.Surface == Ground.Asphalt ? 1f : LooseGrip);
        var fastest = 90f;
        for (var ahead = 0f; ahead < 300f; ahead += 6f)
        {
            var there = line.AtDistance(line[Place].Distance + ahead);
            var through = trust.Bends * grip / MathF.Max(MathF.Abs(there.Curvature), 0.0005f);
            if (Limit is not null)
                through = MathF.Min(through, MathF.Pow(Limit(there), 2f));
            fastest = MathF.Min(fastest, MathF.Sqrt(through + 2f * trust.Braking * grip * MathF.Max(ahead - speed * 0.4f, 0f)));
        }
        return fastest;
    }

    float Pedal(float speed, float fastest)
    {
        // One feels how the speed changes, and acts for the moment when the foot has moved.
        var soon = speed + (speed - lastSpeed) / DecisionSeconds * 0.35f;
        lastSpeed = speed;
        if (gamepad is null)
            return soon < fastest - 1f ? 1f
                : soon > fastest + 1f ? -1f
                : 0f;
        return Math.Clamp((fastest - soon) / 3f, -1f, 1f);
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
                steer < 0f ? Key.A
                : steer > 0f ? Key.D
                : Key.None
            );
            game.Input.Set(Key.W, pedal > 0f);
            game.Input.Set(Key.S, pedal < 0f);
            return;
        }
        gamepad.SetAxis(GamepadControl.LeftStickLeft, GamepadControl.LeftStickRight, steer);
        gamepad.SetAxis(GamepadControl.LeftTrigger, GamepadControl.RightTrigger, pedal);
    }
}
