using System.Numerics;
using ZarnEngine;

namespace ZarnContent;

/// <summary>Everything that the engine can draw, in one picture.</summary>
static class DrawingScene
{
    public static readonly SceneDefinition Definition = new("drawing", Build);

    static void Build()
    {
        Place("Sun", new(0f, 20f, 0f), new(42f, -50f, 0f)).AddComponent<Light>(l => { l.Intensity = 1.6f; l.Color = new(1f, 0.97f, 0.9f); });
        var camera = Place("Camera", new(0f, 2.2f, -8f), new(8f, 0f, 0f));
        camera.Tag = "MainCamera";
        camera.AddComponent<Camera>();

        Show("Ground", new Solids().Paint(new(0.45f, 0.52f, 0.36f)).Floor(default, 400f, 400f).Build(), default, new Material("Grass") { Smoothness = 0.1f });
        Show("Box", new Solids().Box(new(0f, 0.5f, 0f), Vector3.One).Build(), new(-3f, 0f, 0f), new Material("Red") { Color = new(0.8f, 0.2f, 0.15f), Smoothness = 0.2f });
        Show("Ball", new Solids().Sphere(new(0f, 0.8f, 0f), 0.8f).Build(), new(0f, 0f, 0f), new Material("Paint") { Kind = SurfaceKind.Paint, Color = new(0.1f, 0.25f, 0.75f), Smoothness = 0.9f });
        Show("Cone", new Solids().Cylinder(default, 0.6f, 1.6f, 24, 0.2f).Build(), new(3f, 0f, 0f), new Material("Steel") { Metallic = 1f, Smoothness = 0.8f, Color = new(0.9f, 0.9f, 0.92f) });
    }

    static SceneObject Place(string name, Vector3 position, Vector3 angles = default)
    {
        var made = new SceneObject(name);
        made.Transform.SetPositionAndRotation(position, Rotations.FromEuler(angles));
        return made;
    }

    static void Show(string name, Mesh mesh, Vector3 position, Material material) =>
        Place(name, position).AddComponent<MeshRenderer>(r => { r.Mesh = mesh; r.SharedMaterial = material; });
}
