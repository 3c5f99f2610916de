using System.Numerics;
using Rigwork.Core;

namespace TrialsTests;

/// <summary>At 250 km/h a car goes more than a metre in a physics step: what was in front of it must not lie behind it then.</summary>
public class CrashTests
{
    const float Velocity = 250f / 3.6f,
        RunUp = 14f,
        Seconds = 0.7f;
    const int Angles = 20;

    /// <summary>Metres that a post may stick in a car while they push each other apart.</summary>
    const float DeepestDent = 0.6f;

    /// <summary>Metres that two cars may lie in each other.</summary>
    const float DeepestScratch = 0.4f;

    /// <summary>Of each class, D to GT.</summary>
    static readonly string[] Cars = ["car30", "car13", "car14", "car34", "car15", "car40", "car10", "car42"];

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void No_car_passes_through_a_thin_barrier_or_a_post(bool isPost)
    {
        using var test = LoadGround();
        var faults = new List<string>();
        foreach (var design in Cars.Select(id => CarDesigns.Find(id)!))
            for (var i = 0; i < Angles; i++)
                faults.AddRange(Crash(test, design, isPost, i));
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>A car has no pairs with triangles until it comes near one; a slow one has no sweep either that would find it.</summary>
    [Theory]
    [InlineData(Velocity)]
    [InlineData(100f / 3.6f)]
    public void No_car_passes_through_a_wall_of_triangles_that_stands_askew(float velocity)
    {
        using var test = LoadGround();
        var face = new MeshBuilder("Wall");
        face.Face(new(-60f, 0f, 0f), new(-60f, 6f, 0f), new(60f, 6f, 0f), new(60f, 0f, 0f));
        var wall = new SceneObject("Wall").AddComponent<MeshCollider>(c => c.Mesh = face.Build("Wall").Mesh).Transform;
        var faults = new List<string>();
        foreach (var design in Cars.Select(id => CarDesigns.Find(id)!))
            for (var i = 0; i < Angles; i++)
            {
                wall.EulerAngles = new(0f, DegreesOf(i), 0f);
                var car = Bring(test, design, 0f, velocity);
                test.Seconds(Seconds * Velocity / velocity);
                if (wall.InverseTransformPoint(car.Transform.Position).Z > 0f)
                    faults.Add($"{design.Id} at {DegreesOf(i):0} degrees");
                EngineObject.DestroyNow(car.SceneObject);
            }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>It is pushed away, thrown up or runs over the other, but at no time are they in one place.</summary>
    [Fact]
    public void No_car_passes_through_a_parked_one()
    {
        using var test = LoadGround();
        var faults = new List<string>();
        foreach (var design in Cars.Select(id => CarDesigns.Find(id)!))
            for (var i = 0; i < Angles; i++)
            {
                var parked = CarFactory.Build(CarDesigns.Find("car16")!, new(0f, 0.1f, 0f), Quaternion.Identity);
                var car = Bring(test, design, DegreesOf(i));
                var deepest = 0f;
                for (var time = 0f; time < Seconds; time += TestGame.FrameSeconds)
                {
                    test.Frame();
                    foreach (var one in car.GetComponentsInChildren<BoxCollider>().Where(static box => !box.IsTrigger))
                    foreach (var other in parked.GetComponentsInChildren<BoxCollider>().Where(static box => !box.IsTrigger))
                        deepest = MathF.Max(deepest, Overlap(one, other));
                }
                EngineObject.DestroyNow(parked.SceneObject);
                EngineObject.DestroyNow(car.SceneObject);
                if (deepest > DeepestScratch)
                    faults.Add($"{design.Id} at {DegreesOf(i):0} degrees: {deepest:0.00} m deep");
            }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>They lead him onto its ramp: no seam between their parts stops a car that slides along them.</summary>
    [Fact]
    public void Walls_before_the_lorry_hold_nobody_who_slides_along_them()
    {
        const float velocity = 40f,
            begins = -70f,
            ends = -CarLorry.RampLength - 2f,
            mostLost = 8f;
        using var test = LoadGround();
        var lorry = new SceneObject("Lorry").Transform;
        foreach (var kerb in (float[])[-11.2f, 4.8f])
            CarLorry.AddWall(lorry, kerb);
        var faults = new List<string>();
        foreach (var design in Cars[4..].Select(id => CarDesigns.Find(id)!))
            for (var aside = -4.5f; aside <= 3.5f; aside += 0.5f)
            {
                var car = CarFactory.Build(design, new(aside, 0.1f, begins), Quaternion.Identity);
                test.Frame();
                car.Rigidbody!.Velocity = new(0f, 0f, velocity);
                var (before, worst, at) = (velocity, 0f, 0f);
                for (var time = 0f; time < 3f && car.Transform.Position.Z < ends; time += TestGame.FrameSeconds)
                {
                    test.Frame();
                    var now = car.Rigidbody.Velocity.Length();
                    if (before - now > worst)
                        (worst, at) = (before - now, car.Transform.Position.Z);
                    before = now;
                }
                if (worst > mostLost)
                    faults.Add($"{design.Id}, {aside} m aside: {worst:0} m/s at {at:0.0} m");
                EngineObject.DestroyNow(car.SceneObject);
            }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>Metres that one box must move to be free of the other.</summary>
    static float Overlap(BoxCollider one, BoxCollider other)
    {
        var (sides, others) = (SidesOf(one), SidesOf(other));
        var way = one.Transform.TransformPoint(one.Centre) - other.Transform.TransformPoint(other.Centre);
        var least = float.MaxValue;
        foreach (var axis in (IEnumerable<Vector3>)[.. sides, .. others, .. sides.SelectMany(_ => others, Vector3.Cross)])
        {
            if (axis.Length() is var length && length < 1e-3f)
                continue;
            var reach = sides.Concat(others).Sum(side => MathF.Abs(Vector3.Dot(side, axis)));
            least = MathF.Min(least, (reach - MathF.Abs(Vector3.Dot(way, axis))) / length);
        }
        return MathF.Max(least, 0f);

        static Vector3[] SidesOf(BoxCollider box) =>
            [0.5f * box.Size.X * box.Transform.Right, 0.5f * box.Size.Y * box.Transform.Up, 0.5f * box.Size.Z * box.Transform.Forward];
    }

    static TestGame LoadGround()
    {
        var test = new TestGame();
        VehicleContent.Register(test.Game);
        test.Game.Scenes.Register(
            new("crash", static () =>
                new SceneObject("Ground").AddComponent<BoxCollider>(c => (c.Centre, c.Size) = (new(0f, -1f, 0f), new(400f, 2f, 400f)))
            )
        );
        test.Game.Scenes.Load("crash");
        return test;
    }

    /// <summary>The car's nose points up to 80 degrees away from where it goes.</summary>
    static float DegreesOf(int number) => -80f + 160f * number / (Angles - 1);

    static Vehicle Bring(TestGame test, CarDesign design, float degrees, float velocity = Velocity)
    {
        var car = CarFactory.Build(design, new(0f, 0.1f, -RunUp), Rotations.FromEuler(0f, degrees, 0f));
        test.Frame();
        car.Rigidbody!.Velocity = new(0f, 0f, velocity);
        return car;
    }

    static IEnumerable<string> Crash(TestGame test, CarDesign design, bool isPost, int number)
    {
        var degrees = DegreesOf(number);
        var thing = new SceneObject("Obstacle");
        thing.AddComponent<BoxCollider>(c =>
            (c.Centre, c.Size) = (new(0f, 1.5f, 0f), isPost ? new(0.14f, 3f, 0.14f) : new(80f, 3f, 0.08f))
        );
        var car = Bring(test, design, degrees);
        var (deepest, isPast) = (0f, false);
        for (var time = 0f; time < Seconds; time += TestGame.FrameSeconds)
        {
            test.Frame();
            var place = car.Transform.Position;
            isPast |= !isPost && place.Z > 0.5f && place.Y < 1.2f;
            // The middle of the post, as the car's own box sees it.
            var (middle, box) = (car.Transform.InverseTransformPoint(thing.Transform.Position with { Y = place.Y + 0.5f }), car.Bounds);
            if (isPost)
                deepest = MathF.Max(
                    deepest,
                    MathF.Min(box.Extents.X - MathF.Abs(middle.X - box.Centre.X), box.Extents.Z - MathF.Abs(middle.Z - box.Centre.Z))
                );
        }
        EngineObject.DestroyNow(thing);
        EngineObject.DestroyNow(car.SceneObject);
        if (isPast || deepest > DeepestDent)
            yield return $"{design.Id} at {degrees:0} degrees: {(isPast ? "behind it" : $"{deepest:0.00} m deep")}";
    }
}
