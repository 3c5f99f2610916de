using System.Numerics;
using ZarnEngine;

namespace ZarnContent;

/// <summary>All cars in rows; the camera walks along and round them.</summary>
static class ModelsScene
{
    const int PerRow = 6;
    const float Aside = 3.4f;
    const float Behind = 8f;

    public static readonly SceneDefinition Definition = new("models", Build);

    static void Build()
    {
        var sun = new SceneObject("Sun");
        sun.Transform.LocalEulerAngles = new(48f, -145f, 0f);
        sun.AddComponent<Light>(l => { l.Intensity = 1.5f; l.Color = new(1f, 0.97f, 0.92f); });

        var ground = new MeshBuilder("Ground");
        ground.Face(new(-200, 0, -200), new(-200, 0, 200), new(200, 0, 200), new(200, 0, -200));
        new SceneObject("Ground").AddComponent<MeshRenderer>(r =>
        {
            r.Mesh = ground.Build("Ground").Mesh;
            r.SharedMaterial = new Material("Concrete") { Color = new(0.46f, 0.47f, 0.48f), Smoothness = 0.15f };
            r.IsStatic = true;
            r.CastsShadow = false;
        });

        var ids = CarModels.Ids;
        for (var i = 0; i < ids.Count; i++)
        {
            var car = CarModels.Build(ids[i]);
            car.Transform.LocalPosition = new((i % PerRow - (Math.Min(ids.Count, PerRow) - 1) / 2f) * Aside, 0f, -(i / PerRow) * Behind);
            car.Transform.LocalEulerAngles = new(0f, 24f, 0f);
        }

        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>(c => c.FieldOfView = 42f);
        camera.AddComponent<WalkAround>(w =>
        {
            w.Centre = new(0f, 0.5f, -(ids.Count - 1) / PerRow * Behind / 2f);
            w.Radii = new(PerRow * Aside / 2f + 4f, (ids.Count - 1) / PerRow * Behind / 2f + 8f);
        });
    }
}
