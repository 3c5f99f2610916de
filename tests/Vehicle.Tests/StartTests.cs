using System.Numerics;
using Rigwork.Core;

namespace VehicleTests;

public class StartTests
{
    [Fact]
    public void Copies_of_a_template_drive_each_by_itself()
    {
        using var drive = new DrivingGame();
        Vehicle template = null!;
        drive.Game.Scenes.MakeTemplate("Cars", holder =>
        {
            template = PlainCar.Build(DrivingGame.Cars);
            template.Transform.SetParent(holder.Transform);
        });
        Vehicle[] copies = [SceneObject.Instantiate(template), SceneObject.Instantiate(template)];
        foreach (var (i, car) in copies.Index())
        {
            car.Transform.Position = new(10f * (i + 1), 0f, 0f);
            Vehicle.InputsAccess.SetOverrideInputs(car, true);
            Vehicle.InputsAccess.SetStartOrEngineButtonSwitch(car, true);
        }
        drive.Seconds(0.1f);
        foreach (var car in copies)
            Vehicle.InputsAccess.SetStartOrEngineButtonSwitch(car, false);
        drive.Seconds(1.5f);
        Vehicle.InputsAccess.SetDirection(copies[1], 1);
        Vehicle.InputsAccess.SetFuelPedal(copies[1], 1f);
        copies[1].RequestGearShiftToForward();
        drive.Seconds(4f);

        Assert.All(copies, c => Assert.True(c.Awaken && c.Stats.isEngineRunning));
        Assert.Equal((0f, 0f), (MathF.Round(drive.Car.Stats.currentSpeed), MathF.Round(copies[0].Stats.currentSpeed)));
        Assert.InRange(copies[1].Stats.currentSpeed, 30f, 90f);
        Assert.False(template.Awaken);
    }

    [Theory]
    [InlineData(true, 2f)]
    [InlineData(false, 0.1f)]
    public void A_car_on_show_settles_then_freezes_silently(bool isInGarage, float seconds)
    {
        using var drive = new DrivingGame(setUpCar: c => (c.inGarage, c.inShowRoom) = (isInGarage, !isInGarage));
        var car = drive.Car;
        Assert.Equal((false, 0f), (car.Rigidbody!.IsKinematic, car.AudioMixers.EngineVolume));
        drive.Seconds(seconds - 0.05f);
        Assert.True(car.Enabled);
        drive.Seconds(0.1f);
        Assert.Equal((true, false), (car.Rigidbody.IsKinematic, car.Enabled));

        car.inGarage = false;
        car.inShowRoom = false;
        car.Enabled = true;
        drive.StartEngine();
        drive.Hold(Key.W);
        drive.Until(() => car.Stats.currentSpeed > 30f, 5f);
    }

    [Fact]
    public void A_restart_while_driving_leaves_the_car_in_neutral_and_able_to_drive()
    {
        using var drive = new DrivingGame();
        var car = drive.Car;
        for (var i = 0; i < 2; i++)
        {
            drive.StartEngine();
            drive.Hold(Key.W);
            drive.Until(() => car.Stats.currentSpeed > 50f, 8f);
            drive.Release(Key.W);
            var height = car.Transform.Position.Y;
            car.Restart();
            Assert.Equal(("N", false, 0f), (car.CurrentGearToString, car.Stats.isEngineRunning, car.Rigidbody!.Velocity.Length()));
            drive.Seconds(1f);
            Assert.Equal(height, car.Transform.Position.Y, 0.01f);
            Assert.Single(car.Wheels[0].Instance!.GetComponentsInChildren<WheelCollider>());
        }
    }
}
