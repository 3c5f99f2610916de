using System.Numerics;

namespace ZarnTrials;

/// <summary>All cars in rows, with the police car, the truck and its trailer behind them. The camera orbits around them.</summary>
static class ModelsScene
{
    const int PerRow = 6;
    const float ColumnSpacing = 3.6f;
    const float RowSpacing = 7f;

    /// <summary>Yaw of each car, in degrees, that shows both its front and its side.</summary>
    const float Turn = 28f;

    public static readonly SceneDefinition Definition = new("models", Build);

    static void Build()
    {
        var sun = new SceneObject("Sun");
        sun.Transform.LocalEulerAngles = new(44f, -140f, 0f);
        sun.AddComponent<Light>(l =>
        {
            l.Intensity = 1.5f;
            l.Color = new(1f, 0.96f, 0.90f);
        });

        var ground = new MeshBuilder("Ground");
        ground.Face(new(-200, 0, -200), new(-200, 0, 200), new(200, 0, 200), new(200, 0, -200));
        new SceneObject("Ground").AddComponent<MeshRenderer>(r =>
        {
            r.Mesh = ground.Build("Ground").Mesh;
            r.SharedMaterial = new Material("Concrete") { Color = new(0.40f, 0.41f, 0.42f), Smoothness = 0.15f };
            r.IsStatic = true;
            r.CastsShadow = false;
        });

        var ids = CarModels.OwnedIds;
        for (var i = 0; i < ids.Count; i++)
            Place(ids[i], new((i % PerRow - (PerRow - 1) / 2f) * ColumnSpacing, 0f, -(i / PerRow) * RowSpacing), Turn);
        var last = -(ids.Count / PerRow) * RowSpacing - 2f;
        Place(CarModels.Police, new(-9f, 0f, last), Turn);
        // The trailer is coupled to the truck: its kingpin sits in the truck's fifth wheel.
        Place(CarModels.Truck, new(9f, 0f, last), 90f);
        Place(CarModels.Trailer, new(9f - 8.97f, 0f, last), 90f);

        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>(c => c.FieldOfView = 42f);
        camera.AddComponent<CameraOrbit>(w =>
        {
            w.Center = new(0f, 0.4f, last * 0.42f);
            w.Radii = new(PerRow * ColumnSpacing / 2f + 6f, -last * 0.42f + 7f);
            w.EyeHeight = 3.4f;
        });
    }

    static void Place(string id, Vector3 position, float degrees) =>
        CarModels.Build(id).Transform.SetPositionAndRotation(position, Rotations.FromEuler(0f, degrees, 0f));
}
