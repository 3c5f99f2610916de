using System.Numerics;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <remarks>
/// Whether the car does what its driver expects, in situations that no magazine would test, but that every player gets into within an hour.
/// </remarks>
public sealed partial class CarTest
{
    static readonly float[] GentleSlopes = [3f, 8f];

    /// <summary>Time that a full bar of nitro lasts, in seconds. Must match the HUD.</summary>
    const float NitroSeconds = 4.5f;

    /// <summary>
    /// Seconds after which a released car counts as left alone. Until then, the pedals are still easing off and the wheels still spin.
    /// </summary>
    const float UntilAlone = 1f;

    /// <summary>Probability that each key is down.</summary>
    static readonly (Key, float)[] KeyProbabilities = [(Key.W, 0.6f), (Key.S, 0.3f), (Key.A, 0.25f), (Key.D, 0.25f), (Key.Space, 0.1f)];

    /// <summary>Remaining nitro, as a share of the bar.</summary>
    float nitro;

    internal JsonObject MeasureHands(CarDesign tried)
    {
        design = tried;
        var (alone, wheels, after) = Burnout();
        var (slopes, trigger) = (Array.ConvertAll(GentleSlopes, Roll), Triggers());
        var (changes, speed) = HeldSpeeds();
        return new()
        {
            ["burnoutAloneMetres"] = Rounded(alone, 1),
            ["burnoutWheelsOfGear"] = Rounded(wheels),
            ["burnoutSpinSeconds"] = Rounded(after, 1),
            ["brakeMetresPlainNitro"] = new JsonArray(BrakingWithNitro(false), BrakingWithNitro(true)),
            ["triggersHeldInFirst"] = string.Join(" ", trigger),
            ["mostChangesIn30s"] = changes,
            ["atKmh"] = speed,
            ["rollMetres3And8Degrees"] = new JsonArray([.. slopes.Select(meters => Rounded(meters))]),
            ["worstTyreAfter15Minutes"] = Rounded(LivelyDrive(15)),
            ["gainedAloneKmh"] = Rounded(RandomInput(10), 1),
        };
    }

    /// <summary>
    /// Holds throttle and brake for 4 s from rest, then releases them, either together or one slightly before the other. Returns the worst
    /// results: how far the car moves by itself, in meters; the maximum speed of the driven wheels, as a share of what their gear allows;
    /// and the seconds until they stop spinning.
    /// </summary>
    (float Alone, float Wheels, float Spinning) Burnout()
    {
        const float Spin = 8f; // km/h faster than the car
        var (alone, fastest, spinning) = (0f, 0f, 0f);
        foreach (var first in new[] { Key.None, Key.W, Key.S })
        {
            Start();
            car.RunEngine();
            Hold(Key.W);
            Hold(Key.S);
            Watch(4f);
            Release(first);
            Watch(0.1f);
            game.Input.ReleaseAll();
            var from = car.Transform.Position;
            spinning = MathF.Max(spinning, Watch(10f));
            alone = MathF.Max(alone, Vector3.Distance(from, car.Transform.Position));
        }
        return (alone, fastest, spinning);

        float Watch(float seconds)
        {
            var last = 0f;
            for (var time = 0f; time < seconds; time += FrameSeconds)
            {
                Frame();
                ref readonly var stats = ref car.Stats;
                if (stats.averageMotorWheelsSpeedAbs > Speed + Spin)
                    last = time;
                if (!stats.isNeutral && stats.currentGearSpeedTarget > 0f)
                    fastest = MathF.Max(fastest, stats.averageMotorWheelsSpeedAbs / stats.currentGearSpeedTarget);
            }
            return last;
        }
    }

    /// <summary>Returns the braking distance from about 100 km/h, in meters, with or without nitro that keeps burning.</summary>
    JsonNode? BrakingWithNitro(bool isBurning)
    {
        Start();
        Hold(Key.W);
        if (!Until(() => Speed > 102f, 120f))
            return null;
        if (isBurning)
            nitro = 1f;
        Release(Key.W);
        Hold(Key.S);
        var from = car.Transform.Position;
        Until(() => Speed < 1f, 15f);
        return Rounded(Vector3.Distance(from, car.Transform.Position), 0);
    }

    /// <summary>Returns the trigger positions, 0 to 1, at which the car is still in first gear after 45 s.</summary>
    List<float> Triggers()
    {
        var held = new List<float>();
        for (var tenths = 2; tenths <= 10; tenths++)
        {
            Start();
            car.RunEngine();
            var gamepad = game.Input.Connect("gamepad");
            gamepad.Set(GamepadControl.RightTrigger, tenths / 10f);
            Drive(45f);
            game.Input.Disconnect(gamepad);
            if (car.Stats.currentGear == 0 && car.Transmission.GearsCount > 1)
                held.Add(tenths / 10f);
        }
        return held;
    }

    /// <summary>
    /// Holds various speeds with keys and with a trigger. Returns the highest number of gear changes within 30 s, and the speed at which it
    /// occurs.
    /// </summary>
    (int Changes, int Speed) HeldSpeeds()
    {
        var worst = (Changes: 0, Speed: 0);
        for (var wanted = 20; wanted <= Math.Min(160, 0.9f * design.TopSpeed); wanted += 10)
            foreach (var withKeys in new[] { true, false })
            {
                var changes = ChangesAt(wanted, withKeys);
                if (changes > worst.Changes)
                    worst = (changes, wanted);
            }
        return worst;
    }

    int ChangesAt(float wanted, bool withKeys)
    {
        const float Decision = 0.12f;
        const float Settled = 10f;
        const float Watched = 30f;
        const float Near = 2f; // km/h of deviation that a player with keys accepts
        Start();
        var gamepad = withKeys ? null : game.Input.Connect("gamepad");
        car.Rigidbody!.Velocity = car.Transform.Forward * (wanted / 3.6f);
        var changes = 0;
        var gear = 0;
        var nextDecision = 0f;
        var foot = 0.3f;
        for (var time = 0f; time < Settled + Watched; time += FrameSeconds)
        {
            if (time >= nextDecision)
            {
                nextDecision += Decision;
                foot = Math.Clamp(foot + 0.01f * (wanted - Speed), 0f, 1f);
                if (withKeys && MathF.Abs(Speed - wanted) > Near)
                    Press(Key.W, Speed < wanted);
                gamepad?.Set(GamepadControl.RightTrigger, Math.Clamp(foot + 0.1f * (wanted - Speed), 0f, 1f));
            }
            Frame();
            if (time > Settled && car.Stats.currentGear != gear)
                changes++;
            gear = car.Stats.currentGear;
        }
        if (gamepad is not null)
            game.Input.Disconnect(gamepad);
        return changes;
    }

    /// <summary>
    /// Stops the car on a slope with the brake, then releases it. Returns how far it rolls within 10 s, in meters: the worse of uphill and
    /// downhill.
    /// </summary>
    float Roll(float degrees)
    {
        var max = 0f;
        foreach (var isUphill in new[] { true, false })
        {
            Start(SlopeName(degrees));
            if (isUphill)
                car.Transform.Rotation = Quaternion.CreateFromAxisAngle(car.Transform.Up, MathF.PI) * car.Transform.Rotation;
            Hold(Key.W);
            Until(() => Speed > 20f, 20f);
            Release(Key.W);
            Hold(Key.S);
            Until(() => Speed < 1f, 10f);
            Release(Key.S);
            var from = car.Transform.Position;
            Drive(10f);
            max = MathF.Max(max, Vector3.Distance(from, car.Transform.Position));
        }
        return max;
    }

    /// <summary>Repeats a slide on the throttle, a hard stop, and a burnout. Returns the health of the worst tire, 0 to 1.</summary>
    float LivelyDrive(int minutes)
    {
        Start();
        for (var round = 0; round < minutes * 3; round++)
        {
            var (into, against) = round % 2 == 0 ? (Key.D, Key.A) : (Key.A, Key.D);
            Phase(6f, Key.W);
            Phase(0.7f, into, Key.Space);
            for (var i = 0; i < 5; i++)
            {
                Phase(0.6f, Key.W, into);
                Phase(0.3f, Key.W, against);
            }
            Phase(2.3f, Key.S);
            Phase(1.5f, Key.W, Key.S);
            Phase(5f, Key.W);
        }
        return car.Wheels.Min(wheel => wheel.Instance!.TireHealth);

        void Phase(float seconds, params ReadOnlySpan<Key> held)
        {
            game.Input.ReleaseAll();
            foreach (var key in held)
                Hold(key);
            Drive(seconds);
        }
    }

    /// <summary>Presses random keys, with pauses. Returns the largest gain in speed during a pause, in km/h.</summary>
    float RandomInput(int minutes)
    {
        var chance = new Random(51);
        var max = 0f;
        Start();
        for (var time = 0f; time < minutes * 60f; )
        {
            var isPause = chance.NextSingle() < 0.3f;
            foreach (var (key, share) in KeyProbabilities)
                Press(key, !isPause && chance.NextSingle() < share);
            if (!isPause && nitro == 0f && chance.NextSingle() < 0.3f)
                nitro = 1f;
            var (length, slowest) = (0.3f + 4f * chance.NextSingle(), float.MaxValue);
            for (var left = length; left > 0f; left -= FrameSeconds)
            {
                Frame();
                if (!isPause || length - left < UntilAlone)
                    continue;
                slowest = MathF.Min(slowest, Speed);
                max = MathF.Max(max, Speed - slowest);
            }
            time += length;
        }
        return max;
    }

    /// <summary>Burns nitro at the same rate as the HUD.</summary>
    void BurnNitro()
    {
        if (nitro == 0f && car.isNitroBarBurning is not true)
            return;
        nitro = MathF.Max(0f, nitro - FrameSeconds / NitroSeconds);
        car.NOSBarValue = nitro;
        car.isNitroBarBurning = nitro > 0f;
    }

    static string SlopeName(float degrees) => $"Test slope of {degrees}°";
}
