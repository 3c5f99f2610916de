using System.Numerics;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>Draws a town with trees and cars: at least 100,000 triangles in view, lit and with shadows.</summary>
static class DrawingBenchmark
{
    const int Houses = 400;
    const int Trees = 540;
    const int Cars = 10;

    public static readonly Benchmark Definition = new("drawing", "a lit town of 100,000 triangles with shadows", Run)
    {
        NeedsWindow = true,
    };

    static JsonObject Run(Game game)
    {
        Build();
        return PictureSpeed.Measure(game);
    }

    static void Build()
    {
        var random = new Random(7);
        new SceneObject("Sun") { Transform = { Rotation = Rotations.FromEuler(40f, -50f, 0f) } }.AddComponent<Light>(l =>
            l.Intensity = 1.5f
        );
        new SceneObject("Camera")
        {
            Tag = "MainCamera",
            Transform = { Position = new(0f, 4f, -14f), Rotation = Rotations.FromEuler(7f, 0f, 0f) },
        }.AddComponent<Camera>();

        var matt = new Material("Walls") { Smoothness = 0.1f };
        var ground = new MeshBuilder { Color = new(0.4f, 0.46f, 0.34f) };
        ground.Face(new(-300, 0, -300), new(-300, 0, 300), new(300, 0, 300), new(300, 0, -300));
        Show("Ground", ground.Build("Ground").Mesh, default, matt).CastsShadow = false;

        var tree = new MeshBuilder { Color = new(0.35f, 0.25f, 0.17f) };
        tree.Tube([new(0, 0, 0), new(0, 1.4f, 0)], 0.14f, 5);
        tree.Color = new(0.2f, 0.4f, 0.18f);
        tree.Pod(new(0, 2.3f, 0), new(2.2f, 2.6f, 2.2f), segments: 12, rings: 7);
        var treeMesh = tree.Build("Tree").Mesh;
        for (var i = 0; i < Trees; i++)
            Show("Tree", treeMesh, InView(12f), matt);
        for (var i = 0; i < Houses; i++)
        {
            var size = new Vector3(5f + random.NextSingle() * 4f, 3f + random.NextSingle() * 7f, 5f + random.NextSingle() * 4f);
            var shade = 0.6f + random.NextSingle() * 0.3f;
            var house = new MeshBuilder { Color = new(shade, shade * 0.93f, shade * 0.85f) };
            house.Box(new(0f, size.Y / 2f, 0f), size);
            Show("House", house.Build("House").Mesh, InView(45f), matt);
        }
        for (var i = 0; i < Cars; i++)
            CarModels.Build(CarModels.Ids[i % CarModels.Ids.Count]).Transform.Position = new(i % 2 * 4f - 2f, 0f, i / 2 * 14f);

        // The visible area widens with the distance; the middle stays free.
        Vector3 InView(float from)
        {
            var z = from + random.NextSingle() * 180f;
            var aside = 6f + random.NextSingle() * (z + 10f) * 0.85f;
            return new(random.Next(2) == 0 ? aside : -aside, 0f, z);
        }
    }

    static MeshRenderer Show(string name, Mesh mesh, Vector3 position, Material material) =>
        new SceneObject(name) { Transform = { Position = position } }.AddComponent<MeshRenderer>(r =>
            (r.Mesh, r.SharedMaterial, r.IsStatic) = (mesh, material, true)
        );
}
