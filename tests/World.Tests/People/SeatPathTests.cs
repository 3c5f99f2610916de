using System.Numerics;

namespace WorldTests;

public class SeatPathTests
{
    /// <summary>
    /// The character must reach the driving position, and later the place beside the door, whichever way the car and the character face at
    /// first.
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
        var path = SeatPath.Of(car, side: -1f, ground: 0f)!.Value;
        var animator = MakeFigure();
        var (figure, skeleton) = (animator.Transform, animator.Avatar!);
        figure.SetPositionAndRotation(
            path.Door + Vector3.Transform(new(-0.3f, 0f, -0.5f), car.Transform.Rotation),
            Rotations.FromEuler(0f, carHeading + looks, 0f)
        );
        game.Frame();

        path.GetIn(animator);
        AssertInsideCabin(game, car, skeleton, SeatPath.Seconds);
        var driver = MakeFigure();
        AtTheWheel.Seat(driver, car);
        game.Frame();
        foreach (var (bone, distance) in new[] { ("Head", 0.06f), ("LeftFoot", 0.25f) })
        {
            var jump = Vector3.Distance(skeleton.Find(bone)!.Position, driver.Avatar!.Find(bone)!.Position);
            Assert.True(jump < distance, $"{bone} jumps {jump} m when the character becomes the driver.");
        }

        figure.SetPositionAndRotation(path.Seat, car.Transform.Rotation);
        path.GetOut(animator);
        AssertInsideCabin(game, car, skeleton, SeatPath.Seconds + 0.3f);
        Assert.True(Vector3.Distance(path.Door, figure.Position) < 0.03f, "The character ends up elsewhere.");
        Assert.Equal("Stand", animator.StateOf());
        Assert.Equal(0f, MathF.IEEERemainder(figure.EulerAngles.Y - carHeading + 90f, 360f), 2f);
    }

    static Animator MakeFigure()
    {
        var figure = new SceneObject("Figure");
        var skeleton = figure.AddComponent<Skeleton>(s => s.Shape = Human.Man.Shape);
        skeleton.CreateBones(Human.Man.Shape);
        return figure.AddComponent<Animator>(a => (a.Controller, a.Avatar, a.ApplyRootMotion) = (HumanMotions.Controller, skeleton, true));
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
