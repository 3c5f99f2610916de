using Rigwork.Core;

namespace TrialsTests;

public class CarTestTests
{
    [Fact]
    public void The_reference_car_performs_as_designed()
    {
        using var test = new TestGame();
        VehicleContent.Register(test.Game);
        var figures = CarTest.Run(test.Game, CarDesigns.Default);
        foreach (
            var (name, min, max) in new[]
            {
                ("topSpeedKmh", 255.0, 285.0),
                ("zeroTo100Seconds", 4.5, 6.2),
                ("quarterMileSeconds", 12.5, 15.0),
                ("brake100To0Metres", 29.0, 36.0),
                ("lateralGripG", 0.95, 1.2),
                ("turningCircleMetres", 9.0, 14.0),
                ("slopeSlipMetres", 0.0, 0.01),
                ("leanDegrees", 2.0, 5.0),
                ("handbrakeTurnDegrees", 90.0, 200.0),
                ("gravelFrom140Metres", 30.0, 80.0),
            }
        )
            Assert.True((double)figures[name]! >= min && (double)figures[name]! <= max, $"{name}: {figures[name]}");
    }

    /// <summary>The car points downhill on a slope of 15 degrees, where its rear axle carries the least weight.</summary>
    [Fact]
    public void Every_handbrake_holds_its_car_on_a_slope()
    {
        using var test = new TestGame();
        VehicleContent.Register(test.Game);
        Vehicle car = null!;
        foreach (var design in CarDesigns.All)
        {
            test.Game.Scenes.Register(new($"slope for {design.Id}", () =>
                {
                    var ground = new SceneObject("Ground");
                    ground.Transform.EulerAngles = new(15f, 0f, 0f);
                    ground.AddComponent<BoxCollider>(c => (c.Center, c.Size) = (new(0f, -1f, 0f), new(400f, 2f, 400f)));
                    car = CarFactory.Build(design, ground.Transform.Up * 0.05f, ground.Transform.Rotation);
                }));
            test.Game.Scenes.Load($"slope for {design.Id}");
            test.Game.Input.Set(Key.Space, true);
            for (var i = 0; i < 200; i++)
                test.Game.Frame(0.02f);
            Assert.True(car.Rigidbody!.IsSleeping, $"{design.Id} doesn't come to rest: {car.Rigidbody.Velocity.Length()} m/s");
        }
    }
}
