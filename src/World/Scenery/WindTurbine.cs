using System.Numerics;

namespace ZarnWorld;

/// <summary>A wind turbine with three blades on a white mast. It faces the wind from −z.</summary>
public static class WindTurbine
{
    const float HubAt = 52f;
    const float Blade = 25f;
    const float MaxDistance = 1000f;

    static readonly Color White = new(0.92f, 0.92f, 0.9f);
    static readonly Lazy<SceneryModel> mast = new(MakeMast);
    static readonly Lazy<SceneryModel> rotor = new(MakeRotor);

    public static void Place(Transform parent, Vector3 foot, float heading, float degreesPerSecond)
    {
        var placed = mast.Value.Place(parent, foot, heading).Transform;
        // A turntable rotates about its own vertical axis, so lay that axis flat.
        var axle = new SceneObject("Rotor", placed);
        (axle.Transform.LocalPosition, axle.Transform.LocalRotation) = (new(0f, HubAt, -3f), Rotations.FromEuler(90f, 0f, 0f));
        axle.AddComponent<MeshRenderer>(r =>
        {
            r.Mesh = rotor.Value.Mesh;
            r.SharedMaterials = rotor.Value.Materials;
            r.CastsShadow = false;
            r.DetailOf = placed;
            r.MaxDistance = MaxDistance;
        });
        axle.AddComponent<Turntable>(t => t.DegreesPerSecond = degreesPerSecond);
    }

    static SceneryModel MakeMast()
    {
        var builder = new MeshBuilder("Paint") { Color = White };
        builder.Rod(new(0f, -4f, 0f), new(0f, HubAt, 0f), 2.2f, 1.1f);
        builder.Box(new(0f, HubAt, 0.6f), new(2.4f, 2.4f, 7f));
        return SceneryModel.From("Wind turbine", builder) with { MaxDistance = MaxDistance, CastsShadow = false };
    }

    static SceneryModel MakeRotor()
    {
        var builder = new MeshBuilder("Paint") { Color = White };
        for (var i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3f);
            builder.Rod(Vector3.Zero, Blade * new Vector3(cos, 0f, sin), 1.2f, 0.25f);
        }
        return SceneryModel.From("Rotor", builder);
    }
}
