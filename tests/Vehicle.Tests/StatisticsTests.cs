using System.Numerics;
using Rigwork.Core;

namespace VehicleTests;

/// <summary>Calculates the statistics of a physics step, without driving.</summary>
public class StatisticsTests
{
    static readonly VehicleWheel.WheelAccess[] Wheels =
    [
        new(VehicleWheel.Side.Left, VehicleWheel.DriveTrain.Front, isSteerWheel: true, isMotorWheel: false, radius: 0.3f),
        new(VehicleWheel.Side.Right, VehicleWheel.DriveTrain.Front, isSteerWheel: true, isMotorWheel: false, radius: 0.3f),
        new(VehicleWheel.Side.Left, VehicleWheel.DriveTrain.Rear, isSteerWheel: false, isMotorWheel: true, radius: 0.3f),
        new(VehicleWheel.Side.Right, VehicleWheel.DriveTrain.Rear, isSteerWheel: false, isMotorWheel: true, radius: 0.3f),
    ];

    [Fact]
    public void Wheels_are_summarized_by_position_and_role()
    {
        using var drive = new DrivingGame();
        var stats = drive.Car.stats;
        Step(drive, ref stats, [Wheel(10f, ground: 2), Wheel(20f, ground: 1), Wheel(30f, ground: 2), Wheel(50f, ground: 1)]);
        Assert.Equal(
            (10f, 20f, 40f, 15f),
            (
                stats.averageFrontLeftWheelsSpeed,
                stats.averageFrontRightWheelsSpeed,
                stats.averageMotorWheelsSpeed,
                stats.averageNonMotorWheelsSpeed
            )
        );
        Assert.Equal((4, 2, true), (stats.groundedWheelsCount, stats.groundedSteerWheelsCount, stats.isFullyGrounded));
        Assert.Equal(1, stats.groundIndex); // If two grounds have equally many wheels, the first one counts.
    }

    [Fact]
    public void Air_time_counts_without_wheels_on_the_ground_and_remains_after_landing()
    {
        using var drive = new DrivingGame();
        var stats = drive.Car.stats;
        stats.velocity = new(0f, 0f, 20f);
        stats.rotation = Quaternion.Identity;
        stats.lastAirTime = 9f;
        void Fly(int wheelsOnGround, int steps)
        {
            for (; steps > 0; steps--)
                Step(drive, ref stats, [.. Enumerable.Range(0, 4).Select(i => Wheel(70f, ground: i < wheelsOnGround ? 0 : -1))]);
        }
        Fly(4, 1);
        Fly(2, 3);
        Assert.Equal(0f, stats.lastAirTime);
        Fly(0, 25);
        Assert.Equal(-1, stats.groundIndex);
        Fly(4, 10);
        Assert.Equal(0.5f, stats.lastAirTime, 3);
    }

    [Fact]
    public void An_engine_in_neutral_revs_to_its_limit_and_returns_to_idle()
    {
        using var drive = new DrivingGame();
        var stats = drive.Car.stats;
        stats.isEngineRunning = true;
        stats.isNeutral = true;
        stats.engineRPM = 1000f;
        var maxRPM = 0f;
        void Run(float throttle, int steps)
        {
            for (; steps > 0; steps--)
            {
                Step(
                    drive,
                    ref stats,
                    [Wheel(0f), Wheel(0f), Wheel(0f), Wheel(0f)],
                    new Vehicle.InputsAccess { RawFuel = throttle, Clutch = 1f }
                );
                maxRPM = MathF.Max(maxRPM, stats.engineRPM);
            }
        }
        Run(1f, 150);
        Assert.InRange(maxRPM, 6000f, 6600f);
        Assert.False(stats.isStationary);
        Run(0f, 200);
        Assert.Equal(1000f, stats.engineRPM);
        Assert.True(stats.isStationary);

        stats.isEngineRunning = false;
        Run(0f, 200);
        Assert.Equal(0f, stats.engineRPM);
    }

    [Fact]
    public void Braking_distance_follows_brakes_and_grip()
    {
        using var drive = new DrivingGame();
        float At(float speed, float brakes, float slip)
        {
            var stats = drive.Car.stats;
            stats.velocity = new(0f, 0f, speed);
            Step(drive, ref stats, [.. Enumerable.Range(0, 4).Select(_ => Wheel(speed * 3.6f, brakes: brakes, slip: slip))]);
            return stats.brakingDistance;
        }
        Assert.Equal(0f, At(0f, 0f, 0f));
        Assert.Equal(float.PositiveInfinity, At(20f, 0f, 0f));
        Assert.InRange(At(20f, 400f, -0.2f), 20f, 30f);
        Assert.True(At(20f, 200f, -0.2f) > At(20f, 400f, -0.2f));
        Assert.Equal(At(20f, 900f, -0.2f), At(20f, 1800f, -0.2f)); // The tires are at their limit.
    }

    static VehicleWheel.WheelStatsAccess Wheel(float speed, int ground = 0, float brakes = 0f, float slip = 0f) =>
        new()
        {
            rotation = Quaternion.Identity,
            scale = Vector3.One,
            currentRadius = 0.3f,
            speed = speed,
            brakeTorque = brakes,
            forwardSlip = slip,
            isGrounded = ground >= 0,
            clampedCurrentGroundIndex = Math.Max(ground, 0),
            currentWheelColliderForwardFriction = new(0.2f, 1f, 0.8f, 0.75f),
        };

    static void Step(
        DrivingGame drive,
        ref Vehicle.StatsAccess stats,
        VehicleWheel.WheelStatsAccess[] wheels,
        Vehicle.InputsAccess inputs = default
    )
    {
        var car = drive.Car;
        new Vehicle.StatsAccess.StepUpdateJob
        {
            stats = ref stats,
            wheelsAccess = Wheels,
            wheelStats = wheels,
            groundsAppearance = new int[3],
            engineAccess = ref car.engineAccess,
            behaviourAccess = ref car.behaviourAccess,
            transmissionAccess = ref car.transmissionAccess,
            inputs = ref inputs,
            deltaTime = 0.02f,
            gravity = 9.81f,
            mass = 1500f,
            randomSeed = 7,
        }.Execute();
    }
}
