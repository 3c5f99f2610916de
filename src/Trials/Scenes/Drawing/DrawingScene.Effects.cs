using System.Numerics;

namespace ZarnTrials;

static partial class DrawingScene
{
    static void BuildEffects()
    {
        BuildFire(new(2.6f, 0f, -3.5f));
        BuildLights(new(-1.4f, 3.5f, 1.0f), new(8.2f, 3.6f, 3.4f));

        var flag = Show("Flag", new Mesh { Name = "Flag" }, new(2.4f, 3.6f, 9f), new Material("Cloth") { Smoothness = 0.1f });
        flag.SceneObject.AddComponent<WavingFlag>();
        var pole = new MeshBuilder { Color = new(0.8f, 0.8f, 0.82f) };
        pole.Tube([new(0f, 0f, 0f), new(0f, 4.7f, 0f)], 0.05f, 10);
        foreach (var foot in (Vector3[])[new(2.4f, 0f, 9f), new(8.2f, -0.9f, 3.4f)])
            Show("Pole", pole.Build("Pole").Mesh, foot, new Material("Pole") { Smoothness = 0.5f });

        var firefly = new SceneObject("Firefly");
        firefly.AddComponent<Circling>(c => (c.Center, c.Radius) = (new(-0.6f, 1.15f, -0.9f), 2.9f));
        firefly.AddComponent<TrailRenderer>(t =>
        {
            t.Lifetime = 1.1f;
            t.StartWidth = 0.09f;
            t.EndWidth = 0f;
            t.StartColor = new(0.5f, 0.85f, 1f);
            t.EndColor = new(0.1f, 0.3f, 1f, 0f);
            t.SharedMaterial = new Material("Glow") { Kind = SurfaceKind.Additive };
        });
        firefly.AddComponent<Light>(l =>
        {
            l.Kind = LightKind.Point;
            l.Color = new(0.4f, 0.75f, 1f);
            l.Intensity = 1.6f;
            l.Range = 3f;
        });
    }

    /// <summary>A burning barrel: flames, sparks, smoke, and the light of the fire.</summary>
    static void BuildFire(Vector3 position)
    {
        var barrel = new MeshBuilder { Color = new(0.42f, 0.22f, 0.14f), Place = Matrix4x4.CreateRotationZ(MathF.PI / 2f) };
        barrel.Lathe(
            [
                new(0f, 0f),
                new(0f, 0.29f),
                new(0.28f, 0.29f),
                new(0.3f, 0.305f),
                new(0.32f, 0.29f),
                new(0.58f, 0.29f),
                new(0.6f, 0.305f),
                new(0.62f, 0.29f),
                new(0.9f, 0.29f),
                new(0.9f, 0.26f),
                new(0.6f, 0.26f),
                new(0.6f, 0f),
            ],
            20
        );
        Show("Barrel", barrel.Build("Barrel").Mesh, position, new Material("Rust") { Smoothness = 0.3f });

        var top = position + new Vector3(0f, 0.8f, 0f);
        var glow = new Material("Fire") { Kind = SurfaceKind.Additive };
        Particles("Flames", top, glow, p =>
        {
            p.EmissionRate = 70f;
            p.StartLifetime = 0.75f;
            p.StartSpeed = 1.2f;
            p.StartSize = 0.34f;
            p.SpreadAngle = 8f;
            p.ShapeRadius = 0.17f;
            p.StartColor = new(1f, 0.5f, 0.14f, 0.75f);
            p.EndColor = new(0.8f, 0.12f, 0.04f, 0f);
            p.SizeOverLife = AnimationCurve.Linear(0f, 1.1f, 1f, 0.3f);
        });
        Particles("Sparks", top, glow, p =>
        {
            p.EmissionRate = 14f;
            p.StartLifetime = 1.3f;
            p.StartSpeed = 2.6f;
            p.StartSize = 0.022f;
            p.SpreadAngle = 24f;
            p.Stretch = 0.035f;
            p.StartColor = new(1f, 0.75f, 0.35f);
            p.EndColor = new(1f, 0.4f, 0.2f, 0f);
            p.GravityFactor = 0.18f;
            p.Variation = 0.5f;
        });
        Particles("Smoke", top + new Vector3(0f, 0.7f, 0f), new Material("Smoke") { Kind = SurfaceKind.Transparent }, p =>
        {
            p.EmissionRate = 12f;
            p.StartLifetime = 3.2f;
            p.StartSpeed = 0.9f;
            p.StartSize = 0.5f;
            p.SpreadAngle = 10f;
            (p.StartColor, p.SizeOverLife) = (new(0.32f, 0.3f, 0.3f, 0.28f), AnimationCurve.Linear(0f, 0.7f, 1f, 3f));
        });
        var light = new SceneObject("Firelight") { Transform = { Position = position + new Vector3(0f, 1.3f, 0f) } };
        light.AddComponent<Light>(l => (l.Kind, l.Color, l.Range) = (LightKind.Point, new(1f, 0.5f, 0.18f), 6f));
        light.AddComponent<Flicker>(f => f.Intensity = 2.4f);

        static void Particles(string name, Vector3 at, Material material, Action<ParticleSystem> setUp)
        {
            var one = new SceneObject(name);
            one.Transform.SetPositionAndRotation(at, Rotations.FromEuler(-90f, 0f, 0f));
            one.AddComponent<ParticleSystem>(p =>
            {
                p.SharedMaterial = material;
                setUp(p);
            });
        }
    }

    /// <summary>A cable with light bulbs that all share one mesh and one material.</summary>
    static void BuildLights(Vector3 from, Vector3 to)
    {
        const int bulbs = 13;
        const float sag = 0.7f;
        Vector3 At(float along) => Vector3.Lerp(from, to, along) - new Vector3(0f, sag * 4f * along * (1f - along), 0f);
        var cable = new SceneObject("Cable").AddComponent<LineRenderer>(l =>
        {
            l.StartWidth = 0.025f;
            l.EndWidth = 0.025f;
            l.StartColor = new(0.05f, 0.05f, 0.06f);
            l.EndColor = new(0.05f, 0.05f, 0.06f);
        });
        for (var i = 0; i <= 32; i++)
            cable.Points.Add(At(i / 32f));

        var shape = new MeshBuilder();
        shape.Pod(new(0f, -0.07f, 0f), new(0.12f, 0.15f, 0.12f), squareness: 2f, segments: 10, rings: 6);
        var mesh = shape.Build("Bulb").Mesh;
        var lit = new Material("Bulb") { Color = new(1f, 0.8f, 0.5f), Emission = new(1.9f, 1.5f, 0.85f) };
        for (var i = 1; i < bulbs; i++)
            Show("Bulb", mesh, At((float)i / bulbs), lit);
    }
}
