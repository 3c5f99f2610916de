using System.Numerics;

namespace ZarnWorld;

/// <summary>Sliding doors: bars, a vault door, and shutters. Each is an object of its own in the middle of its doorway.</summary>
public static class InnerDoors
{
    const float Thickness = 0.08f;
    static readonly Color Bar = new(0.3f, 0.32f, 0.34f);
    static readonly Color Steel = new(0.56f, 0.58f, 0.6f);
    static readonly Color Brass = new(0.78f, 0.62f, 0.3f);
    static readonly Color Warning = new(0.85f, 0.66f, 0.12f);

    public static Transform AddBars(Transform building, Doorway doorway) => Add(building, doorway, Thickness, look =>
        {
            look.Color = Bar;
            for (var x = -doorway.Width / 2f + 0.06f; x < doorway.Width / 2f; x += 0.13f)
                look.Rod(new(x, 0.02f, 0f), new(x, Doorway.Height, 0f), 0.022f, 0.022f);
            foreach (var up in (float[])[0.05f, 1.05f, Doorway.Height - 0.04f])
                look.Box(new(0f, up, 0f), new(doorway.Width, 0.07f, 0.06f));
            look.Color = Steel;
            look.Box(new(doorway.Width / 2f - 0.14f, 1.05f, 0f), new(0.16f, 0.26f, 0.12f));
        });

    /// <summary>Adds a steel vault door with a handwheel.</summary>
    public static Transform AddVault(Transform building, Doorway doorway)
    {
        const float depth = 0.34f;
        return Add(building, doorway, depth, look =>
        {
            look.Color = Steel;
            look.Box(new(0f, Doorway.Height / 2f, 0f), new(doorway.Width, Doorway.Height, depth));
            look.Color = Steel * 0.7f;
            look.Box(new(0f, Doorway.Height / 2f, 0f), new(doorway.Width - 0.3f, Doorway.Height - 0.3f, depth + 0.06f));
            look.Color = Brass;
            for (var i = 0; i < 8; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.PI / 4f);
                var (nextSin, nextCos) = MathF.SinCos((i + 1) * MathF.PI / 4f);
                Vector3 hub = new(0f, 1.1f, -depth / 2f - 0.1f);
                Vector3 rim = hub + 0.3f * new Vector3(cos, sin, 0f);
                look.Rod(hub + 0.3f * new Vector3(nextCos, nextSin, 0f), rim, 0.025f, 0.025f);
                if (i % 2 == 0)
                    look.Rod(hub, rim, 0.02f, 0.02f);
            }
            look.Rod(new(0f, 1.1f, -depth / 2f - 0.12f), new(0f, 1.1f, -depth / 2f), 0.06f, 0.06f);
        });
    }

    /// <summary>Adds a security shutter that closes an exit.</summary>
    public static Transform AddShutter(Transform building, Doorway doorway, float height) =>
        Add(
            building,
            doorway,
            Thickness,
            look =>
            {
                const int slats = 12;
                var slat = height / slats;
                for (var i = 0; i < slats; i++)
                {
                    if (i == 4)
                        look.Color = Warning;
                    else
                        look.Color = Steel * (i % 2 == 0 ? 0.92f : 0.8f);
                    look.Box(new(0f, (i + 0.5f) * slat, 0f), new(doorway.Width, slat - 0.015f, 0.06f));
                }
            },
            height
        );

    static Transform Add(Transform building, Doorway doorway, float depth, Action<MeshBuilder> draw, float height = Doorway.Height)
    {
        var leaf = new SceneObject(doorway.Name, building);
        (leaf.Transform.LocalPosition, leaf.Transform.LocalRotation) = (
            doorway.Place,
            Rotations.FromEuler(0f, doorway.IsAlongX ? 0f : 90f, 0f)
        );
        var builder = new MeshBuilder("Paint");
        draw(builder);
        var model = SceneryModel.From(doorway.Name, builder);
        leaf.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterials) = (model.Mesh, model.Materials));
        // A kinematic body isn't baked into the walkable ground, so paths lead through the doorway.
        leaf.AddComponent<RigidBody>(static b => b.IsKinematic = true);
        leaf.AddComponent<BoxCollider>(b => (b.Center, b.Size) = (new(0f, height / 2f, 0f), new(doorway.Width, height, depth)));
        return leaf.Transform;
    }
}
