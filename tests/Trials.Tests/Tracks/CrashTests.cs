using System.Numerics;
using Rigwork.Core;

namespace TrialsTests;

/// <summary>
/// At 250 km/h, a car moves more than a meter in a physics step, and must not end up behind something that was in front of it.
/// </summary>
public class CrashTests
{
    const float Velocity = 250f / 3.6f;
    const float RunUp = 14f;
    const float Seconds = 0.7f;
    const int Angles = 20;

    /// <summary>Maximum depth, in meters, to which a post may be inside a car while they push each other apart.</summary>
    const float DeepestDent = 0.6f;

    /// <summary>Maximum overlap of two cars, in meters.</summary>
    const float DeepestScratch = 0.4f;

    /// <summary>Cars from each class, D to GT.</summary>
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

    /// <summary>
    /// Collision pairs with triangles exist only once a car is near them, and a slow car isn't swept ahead to find them, either.
    /// </summary>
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

    /// <summary>The car may be pushed away, thrown up, or run over the other one, but they must never be in the same place.</summary>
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

    /// <summary>
    /// The walls lead the player onto the truck's ramp. No seam between their parts may stop a car that slides along them.
    /// </summary>
    [Fact]
    public void Walls_before_the_lorry_hold_nobody_who_slides_along_them()
    {
        const float velocity = 40f;
        const float begins = -70f;
        const float ends = -CarLorry.RampLength - 2f;
        const float mostLost = 8f;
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
                    {
                        worst = before - now;
                        at = car.Transform.Position.Z;
                    }
                    before = now;
                }
                if (worst > mostLost)
                    faults.Add($"{design.Id}, {aside} m aside: {worst:0} m/s at {at:0.0} m");
                EngineObject.DestroyNow(car.SceneObject);
            }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>Distance that one box must move to be free of the other, in meters.</summary>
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

    /// <summary>Angle between the car's nose and its direction of travel, up to 80 degrees to either side.</summary>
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
            // The middle of the post, in the car's space.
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
