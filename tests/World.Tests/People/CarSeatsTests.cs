using System.Numerics;

namespace WorldTests;

public class CarSeatsTests
{
    /// <summary>
    /// The character must reach the driving position, and later the place beside the door again, whichever way the car and the character
    /// face at first.
    /// </summary>
    [Theory]
    [InlineData("car16", 0f, 90f)]
    [InlineData("car10", 0f, 90f)]
    [InlineData("car30", 130f, 60f)]
    public void Getting_in_and_out_ends_at_the_right_place(string id, float carHeading, float looks)
    {
        using var game = new TestGame();
        var car = CarModels.Build(id).GetComponent<CarModel>()!;
        car.Transform.SetPositionAndRotation(new(5f, 0f, -3f), Rotations.FromEuler(0f, carHeading, 0f));
        var door = car.Transform.TransformPoint(new(-1.5f, 0f, 0.2f));
        var figure = new SceneObject("Driver");
        var skeleton = figure.AddComponent<Skeleton>(s => s.Shape = Human.Man.Shape);
        skeleton.CreateBones(Human.Man.Shape);
        var animator = figure.AddComponent<Animator>(a =>
            (a.Controller, a.Avatar, a.ApplyRootMotion) = (HumanMotions.Controller, skeleton, true)
        );
        figure.Transform.SetPositionAndRotation(door, Rotations.FromEuler(0f, carHeading + looks, 0f));
        game.Frame();

        CarSeats.GetIn(animator, car);
        AssertInsideCabin(game, car, skeleton, CarSeats.Seconds + 0.1f);
        var head = skeleton.Find("Head")!.Position;
        Assert.True(
            Vector3.Distance(skeleton.Find("LeftFoot")!.Position, car.Pedals!.Position) < 0.25f,
            "The driver's feet aren't on the pedals."
        );
        var wheel = AtTheWheel.Seat(animator, car);
        game.Frame();
        Assert.True(Vector3.Distance(head, skeleton.Find("Head")!.Position) < 0.06f, "He jumps onto the seat.");

        EngineObject.Destroy(wheel);
        CarSeats.GetOut(animator, car, door, carHeading - 90f);
        AssertInsideCabin(game, car, skeleton, CarSeats.Seconds + 0.3f);
        Assert.True(Vector3.Distance(door, figure.Transform.Position) < 0.03f, "He stands elsewhere.");
        Assert.Equal("Stand", animator.StateOf());
        Assert.Equal(0f, MathF.IEEERemainder(figure.Transform.EulerAngles.Y - carHeading + 90f, 360f), 2f);
    }

    /// <summary>
    /// Checks in every frame that the head stays below the roof and the feet above the floor while they are inside the car.
    /// </summary>
    static void AssertInsideCabin(TestGame game, CarModel car, Skeleton skeleton, float seconds)
    {
        var (inside, roof) = (MathF.Abs(car.DriverSeat!.LocalPosition.X) + 0.25f, car.BodyBounds.Max.Y);
        for (var end = Time.Now + seconds; Time.Now < end; )
        {
            game.Frame();
            var head = skeleton.Find("Head")!;
            var hair = car.Transform.InverseTransformPoint(head.Position + 0.22f * head.Up);
            Assert.False(MathF.Abs(hair.X) < inside && hair.Y > roof - 0.04f, $"His head goes through the roof at {hair}.");
            foreach (var foot in (string[])["LeftFoot", "RightFoot"])
            {
                var ankle = car.Transform.InverseTransformPoint(skeleton.Find(foot)!.Position);
                Assert.False(MathF.Abs(ankle.X) < inside && ankle.Y < car.Pedals!.Position.Y - 0.04f, $"A foot hangs out at {ankle}.");
            }
        }
    }
}
