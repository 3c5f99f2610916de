using System.Numerics;
using Rigwork.Core;
using ZarnEngine;

namespace ZarnContent;

/// <summary>Puts a car on the track and, with the keys 1 to 9, another one in its place.</summary>
public sealed class TestDriver : Component
{
    /// <summary>What drives, and in which body.</summary>
    static readonly (CarDesign Design, string Model)[] Cars =
    [
        (CarDesigns.Default, "car15"), (CarDesigns.SmallCar, "car2"), (CarDesigns.MuscleCar, "car9"), (CarDesigns.SuperCar, "car10"),
    ];

    [Authored] public ChaseCamera Camera = null!;
    [Authored] public LapClock Clock = null!;

    public Vehicle Car { get; private set; } = null!;

    protected override void OnCreated() => Take(0, ProvingGround.Start.Position, ProvingGround.Start.Rotation);

    protected override void OnFrame()
    {
        Car.NOSBarValue = 1f;
        for (var i = 0; i < Cars.Length; i++)
        {
            if (!Game.Current.Input[Key.Digit1 + i].WentDown) continue;
            var (place, heading) = (Car.Transform.Position, Car.Transform.EulerAngles.Y);
            Destroy(Car.SceneObject);
            Take(i, place + new Vector3(0f, 0.3f, 0f), Rotations.FromEuler(0f, heading, 0f));
            return;
        }
    }

    void Take(int number, Vector3 place, Quaternion rotation)
    {
        var (design, model) = Cars[number];
        var car = CarModels.Build(model);
        car.Transform.SetPositionAndRotation(place, rotation);
        Car = CarFactory.MakeDrivable(car, design);
        Camera.Target = Clock.Car = car.Transform;
    }
}
