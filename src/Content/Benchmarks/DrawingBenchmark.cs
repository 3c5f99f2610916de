using System.Numerics;
using ZarnEngine;

namespace ZarnContent;

/// <summary>A town of 100,000 triangles, all of them in view, lit and with shadows.</summary>
static class DrawingBenchmark
{
    const int Houses = 500, Trees = 1000, Balls = 40;

    public static readonly SceneDefinition Scene = new("drawing-benchmark", Build);

    static void Build()
    {
        var random = new Random(7);
        new SceneObject("Sun") { Transform = { Rotation = Rotations.FromEuler(40f, -50f, 0f) } }.AddComponent<Light>(l => l.Intensity = 1.6f);
        var camera = new SceneObject("Camera") { Tag = "MainCamera", Transform = { Position = new(0f, 14f, -20f), Rotation = Rotations.FromEuler(12f, 0f, 0f) } };
        camera.AddComponent<Camera>(c => c.FieldOfView = 60f);

        var white = new Material("Walls") { Smoothness = 0.1f };
        Show("Ground", new Solids().Paint(new(0.4f, 0.48f, 0.33f)).Floor(default, 600f, 600f).Build(), default, white, isStatic: true).CastsShadow = false;
        var tree = new Solids().Paint(new(0.35f, 0.25f, 0.17f)).Cylinder(default, 0.15f, 1.2f, 6).Paint(new(0.2f, 0.42f, 0.18f)).Sphere(new(0f, 2f, 0f), 1.2f, 4).Build("Tree");
        for (var i = 0; i < Trees; i++) Show("Tree", tree, Place(3f), white, isStatic: true);
        for (var i = 0; i < Houses; i++)
        {
            var size = new Vector3(4f + random.NextSingle() * 4f, 3f + random.NextSingle() * 8f, 4f + random.NextSingle() * 4f);
            var shade = 0.6f + random.NextSingle() * 0.3f;
            Show("House", new Solids().Paint(new(shade, shade * 0.93f, shade * 0.85f)).Box(new(0f, size.Y / 2f, 0f), size).Build(), Place(30f), white, isStatic: true);
        }
        var ball = new Solids().Sphere(new(0f, 1f, 0f), 1f, 13).Build("Ball");
        var paint = new Material("Paint") { Kind = SurfaceKind.Paint, Color = new(0.75f, 0.12f, 0.1f), Smoothness = 0.9f };
        for (var i = 0; i < Balls; i++) Show("Ball", ball, new(i % 8 * 3f - 10.5f, 0f, i / 8 * 4f), paint);

        // Inside the camera's view, which widens with the distance.
        Vector3 Place(float from)
        {
            var z = from + random.NextSingle() * 200f;
            return new((random.NextSingle() * 2f - 1f) * (z + 15f) * 0.9f, 0f, z);
        }
    }

    static MeshRenderer Show(string name, Mesh mesh, Vector3 position, Material material, bool isStatic = false) =>
        new SceneObject(name) { Transform = { Position = position } }.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterial, r.IsStatic) = (mesh, material, isStatic));
}
