using System.Diagnostics;
using System.Globalization;
using System.Numerics;

namespace TrialsTests;

public class WheelTests
{
    sealed record Case(float Min, float Max, Func<WheelsGame, float> Drive);

    static readonly Dictionary<string, Case> Cases = new()
    {
        ["at rest after 2 s, it moves so many mm in 10 s"] = new(0f, 1f, test =>
        {
            test.Car.Transform.Position = new(0f, 0.3f, 0f);
            test.Run(2f);
            return MaxDistanceMm(test, 10f);
        }),
        ["mm that it isn't lifted by a plate of 100 mm under its wheels, or stays up when that is gone"] = new(0f, 5f, test =>
        {
            test.Run(2f);
            var height = test.Place.Y;
            var plate = new SceneObject("Plate");
            plate.AddComponent<BoxCollider>(c => c.Size = new(6f, 0.2f, 6f));
            test.Run(2f);
            var lifted = test.Place.Y - height;
            EngineObject.Destroy(plate);
            test.Run(2f);
            return 1000f * MathF.Max(MathF.Abs(lifted - 0.1f), MathF.Abs(test.Place.Y - height));
        }),
        ["mm that it stays up when the movable platform under it is gone"] = new(0f, 5f, test =>
        {
            test.Run(2f);
            var height = test.Place.Y;
            var platform = new SceneObject("Platform");
            platform.AddComponent<BoxCollider>(c => c.Size = new(6f, 0.2f, 6f));
            platform.AddComponent<RigidBody>(b => b.IsKinematic = true);
            test.Run(6f);
            EngineObject.Destroy(platform);
            test.Run(2f);
            return 1000f * MathF.Abs(test.Place.Y - height);
        }),
        ["degrees that it lags behind a slow turntable in half a minute"] = new(0f, 3f, test =>
        {
            var table = new SceneObject("Turntable");
            table.AddComponent<BoxCollider>(c => c.Size = new(8f, 0.2f, 8f));
            var body = table.AddComponent<RigidBody>(b => b.IsKinematic = true);
            test.Run(3f);
            var heading = test.Car.Transform.EulerAngles.Y;
            var angle = 0f;
            test.Run(30f, () => body.MoveRotation(Rotations.FromEuler(0f, angle += 0.1f, 0f)));
            return MathF.Abs(MathF.IEEERemainder(test.Car.Transform.EulerAngles.Y - heading - angle, 360f));
        }),
        ["and sleeps"] = new(1f, 1f, test =>
        {
            test.Run(12f);
            return test.Car.Body.IsSleeping ? 1f : 0f;
        }),
        ["and on a movable platform, however it is turned: share asleep"] = new(1f, 1f, test =>
        {
            var platform = new SceneObject("Platform");
            platform.AddComponent<BoxCollider>(c => c.Size = new(9f, 0.2f, 9f));
            var body = platform.AddComponent<RigidBody>(b => b.IsKinematic = true);
            var asleep = 0;
            const int turns = 8;
            for (var i = 1; i <= turns; i++)
            {
                body.Rotation = Rotations.FromEuler(0f, 11f * i, 0f);
                test.Run(6f);
                asleep += test.Car.Body.IsSleeping ? 1 : 0;
            }
            return (float)asleep / turns;
        }),
        ["whenever its engine pulls, it drives off: least m/s after 1 s"] = new(3f, 4f, test =>
        {
            var least = float.MaxValue;
            for (var i = 0; i < 60; i++) // The start ranges from just before the car falls asleep until well after it.
            {
                test.Car.StartAt(0f);
                test.Car.Drive(0f, 0f, 0f);
                test.Run(0.8f + 0.02f * i);
                test.Car.Drive(900f, 0f, 0f);
                test.Run(1f);
                least = MathF.Min(least, test.Car.ForwardSpeed);
            }
            return least;
        }),
        ["braked on a 15° slope, it slips so many mm in 30 s"] = new(0f, 10f, test =>
        {
            test.Tilt(15f);
            test.Car.Drive(0f, 3000f, 0f);
            test.Run(2f);
            return MaxDistanceMm(test, 30f);
        }),
        ["the brake released, it rolls at so many m/s after 2 s"] = new(4.5f, 5.1f, test =>
        {
            test.Tilt(15f);
            test.Car.Drive(0f, 3000f, 0f);
            test.Run(5f);
            test.Car.Drive(0f, 0f, 0f);
            test.Run(2f);
            return test.Car.ForwardSpeed;
        }),
        ["300 N·m on two wheels: metres aside on 100 m"] = new(0f, 0.5f, test =>
        {
            test.Car.Drive(300f, 0f, 0f);
            while (test.Place.Z < 100f)
                test.Run(0.1f);
            return MathF.Abs(test.Place.X);
        }),
        ["from 108 km/h with 1,500 N·m on each wheel: metres"] = new(45f, 65f, test =>
        {
            test.Run(1f);
            test.Car.StartAt(30f);
            test.Car.Drive(0f, 1500f, 0f);
            var start = test.Place;
            test.Run(8f);
            Assert.Equal(0f, test.Car.Body.Velocity.Length(), 1e-3f);
            return Vector3.Distance(start, test.Place);
        }),
        ["5° of steer at 14 m/s: rate of turning against the geometric one"] = new(0.9f, 1.1f, test =>
        {
            test.Run(1f);
            test.Car.StartAt(14f);
            test.Car.Drive(150f, 0f, 5f);
            test.Run(3f);
            return test.Car.Body.AngularVelocity.Y / (test.Car.ForwardSpeed * MathF.Tan(5f * MathF.PI / 180f) / 2.6f);
        }),
        ["full lock at 30 m/s: it stays so upright"] = new(0.95f, 1f, test =>
        {
            test.Run(1f);
            test.Car.StartAt(30f);
            test.Car.Drive(0f, 0f, 35f);
            var (upright, slip) = (1f, 0f);
            test.Run(5f, () =>
            {
                upright = MathF.Min(upright, test.Car.Transform.Up.Y);
                if (test.Car.Wheels[0].GetGroundHit(out var hit))
                    slip = MathF.Max(slip, MathF.Abs(hit.SidewaysSlip));
            });
            Assert.InRange(slip, 0.4f, 1f); // slides
            return upright;
        }),
        ["3,300 N·m on a wheel of 2.2 kg·m²: rpm that it ever falls back"] = new(0f, 1f, test =>
        {
            foreach (var wheel in test.Car.Wheels)
                wheel.Mass = 38f;
            test.Run(1f);
            test.Car.Drive(3300f, 0f, 0f);
            var (last, back) = (0f, 0f);
            test.Run(3f, () =>
            {
                back = MathF.Max(back, last - test.Car.Wheels[2].Rpm);
                last = test.Car.Wheels[2].Rpm;
            });
            return back;
        }),
        ["over a kerb of 12 cm with one side at 100 km/h: least upright"] = new(0.95f, 1f, test =>
        {
            test.Car.Transform.Position = new(-10f, 0f, 0f);
            test.Run(1f);
            test.Car.StartAt(28f);
            var (upright, top) = (1f, 0f);
            test.Run(4f, () => (upright, top) = (MathF.Min(upright, test.Car.Transform.Up.Y), MathF.Max(top, test.Place.Y)));
            Assert.InRange(test.Place.Z, 90f, 130f);
            Assert.InRange(top, 0.03f, 0.25f);
            return upright;
        }),
        ["hits a standing car at 10 m/s: m/s of both together right after"] = new(7f, 10.2f, test =>
        {
            var other = BareCar.Create("Other", new(0.3f, 0f, 15f), Quaternion.Identity);
            test.Run(1f);
            test.Car.StartAt(10f);
            var most = 0f;
            test.Run(2f, () => most = MathF.Max(most, MathF.Max(other.Body.AngularVelocity.Length(), other.Body.Position.Y)));
            Assert.InRange(most, 0f, 2f);
            Assert.True(other.Transform.Up.Y > 0.97f && test.Car.Transform.Up.Y > 0.97f);
            return other.ForwardSpeed + test.Car.ForwardSpeed;
        }),
    };

    public static TheoryData<string> Names => [.. Cases.Keys];

    [Theory]
    [MemberData(nameof(Names))]
    public void A_bare_car_drives_correctly(string name)
    {
        using var test = new WheelsGame();
        var figure = Cases[name].Drive(test);
        Assert.True(
            figure >= Cases[name].Min && figure <= Cases[name].Max,
            $"{name}: {figure}, not {Cases[name].Min} to {Cases[name].Max}"
        );
    }

    /// <summary>A new process has other memory addresses and other random hash codes. Neither may affect the result.</summary>
    [Fact]
    public void The_simulation_is_deterministic_across_processes()
    {
        var here = RunOnce();
        Assert.Equal(here, RunOnce());
        using var fresh = Process.Start(
            new ProcessStartInfo("dotnet", ["exec", typeof(WheelTests).Assembly.Location, "run"]) { RedirectStandardOutput = true }
        )!;
        Assert.Equal(here, fresh.StandardOutput.ReadToEnd().Trim());
        Assert.True(fresh.WaitForExit(10_000));
    }

    /// <summary>Drives over a curb and bumps, brakes, and slides. Returns the final position.</summary>
    internal static string RunOnce()
    {
        using var test = new WheelsGame();
        test.Car.Transform.Position = new(13f, 0f, 0f);
        test.Car.Drive(600f, 0f, 0f);
        test.Run(6f);
        test.Car.Drive(300f, 0f, -25f);
        test.Run(3f);
        test.Car.Drive(0f, 1500f, 10f);
        test.Run(1f);
        return string.Join(
            ' ',
            new[] { test.Place.X, test.Place.Y, test.Place.Z }.Select(v => v.ToString("R", CultureInfo.InvariantCulture))
        );
    }

    static float MaxDistanceMm(WheelsGame test, float seconds)
    {
        var (start, maxDistance) = (test.Place, 0f);
        test.Run(seconds, () => maxDistance = MathF.Max(maxDistance, Vector3.Distance(start, test.Place)));
        return maxDistance * 1000f;
    }
}
