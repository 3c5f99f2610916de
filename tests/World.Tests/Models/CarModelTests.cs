using System.Numerics;

namespace WorldTests;

/// <summary>Tests every car that has a data file.</summary>
public class CarModelTests
{
    public static TheoryData<string> Cars => [.. CarModels.Ids];

    [Theory, MemberData(nameof(Cars))]
    public void Its_surface_is_sound_and_shows_no_hole(string id)
    {
        using var game = new TestGame();
        var car = CarModels.Build(id);
        var all = car.GetComponentsInChildren<MeshRenderer>(includeInactive: true);
        foreach (var renderer in all)
            Assert.Null(Lookout.FaultOf(renderer.Mesh!));
        all = [.. all.Where(r => r.Name != "Ground shade")]; // It's visible only from above.

        var isOfMany = id is CarModels.Trailer or CarModels.Truck; // Too unlike a car for these triangle budgets.
        foreach (
            var (away, fewest, most, holes) in new[]
            {
                (1f, 6000, 12000, 0.003f),
                (20f, 2000, 3800, 0.03f),
                (60f, 400, 800, 0.06f),
                (200f, 200, 440, 0.09f),
            }
        )
        {
            var shown = all.Where(r => !r.OnlyCastsShadow && r.SeenFrom <= away && r.SeenTo > away).ToList();
            if (!isOfMany)
                Assert.InRange(shown.Sum(r => r.Mesh!.TriangleCount), fewest, most);
            // From far away, a car is never seen from below.
            var worst = Directions.Where(d => d.Y > 0f || away < 50f).Max(from => Lookout.ShareOfHoles(shown, from));
            Assert.True(worst < holes, $"{id} from {away} m: {worst:P2} of it is a hole.");
        }
        if (!isOfMany)
            Assert.InRange(all.Where(r => r.OnlyCastsShadow).Sum(r => r.Mesh!.TriangleCount), 300, 700);
        Assert.DoesNotContain(all, r => r.CastsShadow && !r.OnlyCastsShadow);
    }

    static readonly Vector3[] Directions =
    [
        new(1, 0.3f, 1.2f),
        new(-1, 0.3f, 1.2f),
        new(1, 0.3f, -1.2f),
        new(1, 0.02f, 0.01f),
        new(-1, 0.1f, -0.2f),
        new(0.01f, 0.1f, 1),
        new(0.01f, 0.1f, -1),
        new(0.1f, 1, 0.1f),
        new(0.2f, -1, 0.3f),
    ];

    [Theory, MemberData(nameof(Cars))]
    public void Its_lamps_and_paint_change_at_every_distance(string id)
    {
        using var game = new TestGame();
        var model = CarModels.Build(id).GetComponent<CarModel>()!;
        var materials = model.Body.Materials; // Creates the car's own copies, as when the game lights or paints it.
        foreach (var level in model.Levels.Where(l => !l.OnlyCastsShadow))
        {
            Assert.Equal(model.Body, level.DressedAs);
            var shown = materials.Where((_, slot) => level.Mesh!.Submeshes[slot].Length > 0).Select(m => m!.Name).ToList();
            foreach (var name in new[] { nameof(Finish.HeadLamp), nameof(Finish.BrakeLamp), model.BodyPaint!.Name })
                if (id != CarModels.Trailer || name != nameof(Finish.HeadLamp))
                    Assert.Contains(shown, n => n.StartsWith(name, StringComparison.Ordinal));
        }
    }

    [Theory, MemberData(nameof(Cars))]
    public void Its_objects_are_what_the_game_measures_and_moves(string id)
    {
        using var game = new TestGame();
        var data = CarModels.Data(id);
        var car = CarModels.Build(id);
        var model = car.GetComponent<CarModel>()!;
        Assert.All(car.GetComponentsInChildren<Transform>(true), t => Assert.Equal(Vector3.One, t.LocalScale));
        Assert.Contains(model.Body.SharedMaterials, m => m!.Name.Contains("brake", StringComparison.OrdinalIgnoreCase));
        Assert.Contains(model.Body.SharedMaterials, m => m == model.BodyPaint);

        for (var i = 0; i < 4; i++)
        {
            var wheel = model.Wheels[i];
            var at = wheel.Model.LocalPosition;
            Assert.Equal((i % 2 == 0, data.Wheelbase / 2 * (i < 2 ? 1 : -1)), (at.X < 0f, at.Z));
            var tyre = wheel.Tyre.SceneObject.GetComponent<MeshRenderer>()!.Bounds;
            Assert.InRange(tyre.Min.Y, -0.002f, 0.002f);
            Assert.InRange(tyre.Size.Y, data.Wheels.Radius * 2 - 0.002f, data.Wheels.Radius * 2 + 0.002f);
            Assert.InRange(tyre.Size.Z / tyre.Size.Y, 0.98f, 1.001f);
            Assert.InRange(Vector3.Distance(tyre.Centre, at), 0f, 0.01f);
            var rim = wheel.Rim.SceneObject.GetComponentsInChildren<MeshRenderer>(true).Max(r => r.Bounds.Size.Y);
            Assert.Equal(data.Wheels.Rim, (int)MathF.Round(rim / 0.0254f));
            Assert.False(wheel.Calliper.IsChildOf(wheel.Model));
        }

        foreach (var (door, side) in (ReadOnlySpan<(Transform?, float)>)[(model.DriverDoor, -1f), (model.PassengerDoor, 1f)])
        {
            if (door is null)
                continue;
            var closed = door.SceneObject.GetComponent<MeshRenderer>()!.Bounds;
            door.LocalEulerAngles = new(0f, -side * 60f, 0f);
            var open = door.SceneObject.GetComponent<MeshRenderer>()!.Bounds;
            Assert.True(side * closed.Centre.X > 0f && open.Size.X > closed.Size.X + 0.4f, $"{door.Name} doesn't open outwards.");
        }
    }

    [Fact]
    public void No_two_cars_to_own_have_one_name() =>
        Assert.All(CarModels.OwnedIds.Select(id => CarModels.Data(id)).CountBy(data => data.Make + " " + data.Name), name =>
            Assert.Equal(1, name.Value)
        );

    [Fact]
    public void A_broken_data_file_is_told_with_its_name()
    {
        var error = Assert.Throws<FormatException>(() => CarData.Parse("car99", "{ \"name\": \"X\", \"weels\": 4 }"));
        Assert.Contains("car99", error.Message);
        Assert.Contains("weels", error.Message);
    }

    [Fact]
    public void A_kept_model_is_used_again_and_a_damaged_one_is_made_anew()
    {
        var folder = Directory.CreateTempSubdirectory("models-test-").FullName;
        Directory.CreateDirectory(Path.Combine(folder, "models")); // Not the shared folder: this test damages its files.
        try
        {
            var file = Path.Combine(folder, "models", "car30.bin");
            // The first call only removes meshes that other tests may have left in memory.
            Build();
            var triangles = Build();
            var whole = File.ReadAllBytes(file);
            Assert.Equal(triangles, Build());
            foreach (var length in new[] { 0, 10, 30, 5000, whole.Length - 1 })
            {
                File.WriteAllBytes(file, whole[..length]);
                Assert.Equal(triangles, Build());
                Assert.Equal(whole.Length, new FileInfo(file).Length);
            }
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }

        int Build()
        {
            using var game = new TestGame(folder);
            var car = CarModels.Build("car30");
            var count = car.GetComponentsInChildren<MeshRenderer>(true).Sum(r => r.Mesh!.TriangleCount);
            // Destroy the meshes, so that the next game has to load or build them again.
            foreach (var renderer in car.GetComponentsInChildren<MeshRenderer>(true))
                EngineObject.DestroyNow(renderer.Mesh);
            return count;
        }
    }
}
