using System.Numerics;
using Rigwork.Core;

namespace TrialsTests;

/// <summary>At 250 km/h a car goes more than a metre in a physics step: what was in front of it must not lie behind it then.</summary>
public class CrashTests
{
    const float Velocity = 250f / 3.6f, RunUp = 14f, Seconds = 0.7f;
    const int Angles = 20;
    /// <summary>Metres that a post may stick in a car while they push each other apart.</summary>
    const float DeepestDent = 0.6f;

    /// <summary>One of each class.</summary>
    static readonly string[] Cars = ["car30", "car13", "car34", "car15", "car10", "car42"];

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void No_car_passes_through_a_thin_barrier_or_a_post(bool isPost)
    {
        using var test = new TestGame();
        VehicleContent.Register(test.Game);
        Vehicle.raceCountDownCompleted = true;
        test.Game.Scenes.Register(new("crash", () =>
        {
            new SceneObject("Ground").AddComponent<BoxCollider>(c => (c.Centre, c.Size) = (new(0f, -1f, 0f), new(400f, 2f, 400f)));
        }));
        test.Game.Scenes.Load("crash");
        var faults = new List<string>();
        foreach (var design in Cars.Select(id => CarDesigns.Find(id)!))
            for (var i = 0; i < Angles; i++) faults.AddRange(Crash(test, design, isPost, i));
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>The car's nose points up to 80 degrees away from where it goes.</summary>
    static IEnumerable<string> Crash(TestGame test, CarDesign design, bool isPost, int number)
    {
        var degrees = -80f + 160f * number / (Angles - 1);
        var thing = new SceneObject("Obstacle");
        thing.AddComponent<BoxCollider>(c => (c.Centre, c.Size) = (new(0f, 1.5f, 0f), isPost ? new(0.14f, 3f, 0.14f) : new(80f, 3f, 0.08f)));
        var car = CarFactory.Build(design, new(0f, 0.1f, -RunUp), Rotations.FromEuler(0f, degrees, 0f));
        test.Frame();
        car.Rigidbody!.Velocity = new(0f, 0f, Velocity);
        var (deepest, isPast) = (0f, false);
        for (var time = 0f; time < Seconds; time += TestGame.FrameSeconds)
        {
            test.Frame();
            var place = car.Transform.Position;
            isPast |= !isPost && place.Z > 0.5f && place.Y < 1.2f;
            // The middle of the post, as the car's own box sees it.
            var (middle, box) = (car.Transform.InverseTransformPoint(thing.Transform.Position with { Y = place.Y + 0.5f }), car.Bounds);
            if (isPost)
                deepest = MathF.Max(deepest, MathF.Min(box.Extents.X - MathF.Abs(middle.X - box.Centre.X),
                    box.Extents.Z - MathF.Abs(middle.Z - box.Centre.Z)));
        }
        EngineObject.DestroyNow(thing);
        EngineObject.DestroyNow(car.SceneObject);
        if (isPast || deepest > DeepestDent) yield return $"{design.Id} at {degrees:0} degrees: {(isPast ? "behind it" : $"{deepest:0.00} m deep")}";
    }
}
