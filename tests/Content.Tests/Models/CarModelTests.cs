using System.Numerics;
using ZarnContent;
using ZarnEngine;

namespace ContentTests;

/// <summary>Every car that has a data file.</summary>
public class CarModelTests
{
    public static TheoryData<string> Cars => [.. CarModels.Ids];

    [Theory, MemberData(nameof(Cars))]
    public void Its_surface_is_sound_and_shows_no_hole(string id)
    {
        using var game = new ModelsGame();
        var car = CarModels.Build(id);
        var all = car.GetComponentsInChildren<MeshRenderer>(includeInactive: true);
        foreach (var renderer in all) Assert.Null(Lookout.FaultOf(renderer.Mesh!));

        foreach (var isNear in new[] { true, false })
        {
            var shown = all.Where(r => r.SeenFrom > 0f != isNear).ToList();
            var triangles = shown.Sum(r => r.Mesh!.TriangleCount);
            if (!isNear) Assert.InRange(triangles, 100, 1500);
            else if (id != CarModels.Trailer) Assert.InRange(triangles, 6000, 12000);

            var worst = Directions.Max(from => Lookout.ShareOfHoles(shown, from));
            Assert.True(worst < (isNear ? 0.003f : 0.015f), $"{id} {(isNear ? "near" : "far")}: {worst:P2} of it is a hole.");
        }
    }

    static readonly Vector3[] Directions =
        [new(1, 0.3f, 1.2f), new(-1, 0.3f, 1.2f), new(1, 0.3f, -1.2f), new(1, 0.02f, 0.01f), new(-1, 0.1f, -0.2f), new(0.01f, 0.1f, 1), new(0.01f, 0.1f, -1), new(0.1f, 1, 0.1f), new(0.2f, -1, 0.3f)];

    [Theory, MemberData(nameof(Cars))]
    public void Its_objects_are_what_the_game_measures_and_moves(string id)
    {
        using var game = new ModelsGame();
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

        if (model.DriverDoor is not { } door) return;
        var closed = door.SceneObject.GetComponent<MeshRenderer>()!.Bounds;
        door.LocalEulerAngles = new(0f, 60f, 0f);
        var open = door.SceneObject.GetComponent<MeshRenderer>()!.Bounds;
        Assert.True(closed.Centre.X < 0f && open.Min.X < closed.Min.X - 0.4f, "The driver's door doesn't open to the left.");
    }

    [Fact]
    public void There_are_24_cars_to_own_each_with_its_own_name() =>
        Assert.Equal(24, CarModels.OwnedIds.Select(id => CarModels.Data(id)).Select(d => d.Make + " " + d.Name).Distinct().Count());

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
        try
        {
            var file = Path.Combine(folder, "models", "car30.bin");
            // Other tests may have left it in memory.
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
        finally { Directory.Delete(folder, recursive: true); }

        int Build()
        {
            using var game = new ModelsGame(folder);
            var car = CarModels.Build("car30");
            var count = car.GetComponentsInChildren<MeshRenderer>(true).Sum(r => r.Mesh!.TriangleCount);
            // The next game finds the meshes destroyed and has to look for them.
            foreach (var renderer in car.GetComponentsInChildren<MeshRenderer>(true)) EngineObject.DestroyNow(renderer.Mesh);
            return count;
        }
    }
}
