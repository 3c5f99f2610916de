using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Construction sites in a town: scaffolding in front of houses, and what workers leave at the curb. For level ground only.
/// </summary>
public static class ConstructionSites
{
    const float CurbsideMaxDistance = 125f;
    const float ScaffoldMaxDistance = 190f;

    static readonly Color Steel = new(0.55f, 0.57f, 0.6f);
    static readonly Color Wood = new(0.64f, 0.47f, 0.3f);
    static readonly Color White = new(0.92f, 0.9f, 0.85f);
    static readonly Color Red = new(0.8f, 0.2f, 0.14f);
    static readonly Color Yellow = new(0.95f, 0.72f, 0.16f);
    static readonly Color Net = new(0.3f, 0.5f, 0.46f);
    static readonly Color Earth = new(0.2f, 0.17f, 0.14f);
    static readonly Color Sand = new(0.6f, 0.48f, 0.34f);
    static readonly Color Rubble = new(0.5f, 0.44f, 0.38f);

    static readonly Lazy<SceneryModel> scaffold = new(MakeScaffold);
    static readonly Lazy<SceneryModel> digging = new(MakeDigging);
    static readonly Lazy<SceneryModel> dumpster = new(MakeDumpster);

    /// <summary>Scaffolding for a house that is being painted: 8 meters along x, facing −z. Pedestrians can walk under it.</summary>
    public static SceneryModel Scaffold => scaffold.Value;

    /// <summary>A hole in the ground behind barriers, along z. Takes up the space of a parked car.</summary>
    public static SceneryModel Digging => digging.Value;

    /// <summary>A dumpster full of rubble, along z. Takes up the space of a parked car.</summary>
    public static SceneryModel Dumpster => dumpster.Value;

    static SceneryModel MakeScaffold()
    {
        const float half = 4f;
        const float near = -0.75f;
        const float far = 0.55f;
        const float floor = 2.2f;
        const int floors = 4;
        var builder = new MeshBuilder("Paint") { Color = Steel };
        for (var i = -2; i <= 2; i++)
            builder.Rod(new(i * half / 2f, -0.1f, near), new(i * half / 2f, floors * floor + 0.9f, near), 0.05f, 0.05f);
        for (var level = 1; level <= floors; level++)
        {
            var (up, below) = (level * floor, level * floor - 0.08f);
            builder.Color = Wood;
            builder.Front(new(0f, up, near - 0.02f), 2f * half, 0.16f);
            builder.Face(new(half, below, far), new(-half, below, far), new(-half, below, near), new(half, below, near));
            builder.Color = Steel;
            builder.Front(new(0f, up + 0.95f, near - 0.02f), 2f * half, 0.06f);
        }
        // Dust netting over the part in progress, with the company's sign.
        builder.Color = Net;
        builder.Front(new(half / 2f, floor * 2.5f, near - 0.08f), half, floor * 3f);
        builder.Side(new(half + 0.06f, floor * 2.5f, (near + far) / 2f), 1f, far - near, floor * 3f);
        builder.Color = White;
        builder.Front(new(half / 2f, floor * 2.6f, near - 0.1f), 2.2f, 0.9f);
        builder.Color = Red;
        builder.Front(new(half / 2f, floor * 2.6f, near - 0.12f), 1.5f, 0.3f);
        return SceneryModel.From("Scaffold", builder) with { MaxDistance = ScaffoldMaxDistance };
    }

    static SceneryModel MakeDigging()
    {
        const float x = 1.05f;
        const float z = 2.6f;
        const float rail = 0.9f;
        const float width = 0.28f;
        var builder = new MeshBuilder("Paint");
        foreach (var end in (float[])[-1f, 1f])
            Stripes(5, (at, part) =>
            {
                builder.Front(new(at * x, rail, end * z), part * x, width);
                builder.Back(new(at * x, rail, end * z), part * x, width);
            });
        foreach (var side in (float[])[-1f, 1f])
        {
            Stripes(8, (at, part) =>
            {
                builder.Side(new(side * x, rail, at * z), side, part * z, width);
                builder.Side(new(side * x, rail, at * z), -side, part * z, width);
            });
            builder.Color = Steel;
            for (var post = -1; post <= 1; post++)
                builder.Rod(new(side * x, 0f, post * z), new(side * x, 1.1f, post * z), 0.04f, 0.04f);
        }
        builder.Color = Earth;
        builder.Face(new(-0.8f, 0.04f, -2.2f), new(-0.8f, 0.04f, 0.6f), new(0.8f, 0.04f, 0.6f), new(0.8f, 0.04f, -2.2f));
        builder.Color = Sand;
        builder.TaperedBox(new(0f, 0.45f, 1.55f), new(1.7f, 0.9f, 1.6f), new(0.2f, 0.3f));
        builder.Slot("Tail lamp").Color = Color.White;
        foreach (var end in (float[])[-1f, 1f])
            builder.Box(new(x, 1.2f, end * z), new(0.18f, 0.2f, 0.18f));
        return MakeCurbsideModel("Digging", builder, new(2f * x, 1.1f, 2f * z));

        // Draws alternating red and white stripes between the positions −1 and 1.
        void Stripes(int count, Action<float, float> draw)
        {
            for (var i = 0; i < count; i++)
            {
                builder.Color = i % 2 == 0 ? Red : White;
                draw((2f * i + 1f) / count - 1f, 2f / count);
            }
        }
    }

    static SceneryModel MakeDumpster()
    {
        const float half = 0.85f;
        const float rim = 1.35f;
        const float end = 1.88f;
        var builder = new MeshBuilder("Paint") { Color = Yellow * 0.85f };
        builder.TaperedBox(new(0f, 0.7f, 0f), new(2f * half, 1.3f, 2.6f), new(1f, 1.45f));
        foreach (var side in (float[])[-1f, 1f])
        {
            builder.Color = Yellow * 0.7f;
            builder.Box(new(side * half, rim, 0f), new(0.13f, 0.1f, 2f * end));
            builder.Box(new(0f, rim, side * end), new(2f * half, 0.1f, 0.13f));
            for (var rib = -1; rib <= 1; rib++)
                builder.Box(new(side * half, 0.68f, rib * 0.8f), new(0.11f, 1.24f, 0.1f));
            foreach (var corner in (float[])[-1f, 1f])
            {
                // Lifting pins for the truck, and reflective stripes.
                builder.Color = Steel;
                builder.Box(new(side * (half + 0.07f), 0.95f, corner * 0.8f), new(0.14f, 0.1f, 0.1f));
                for (var stripe = 0; stripe < 4; stripe++)
                {
                    builder.Color = stripe % 2 == 0 ? Red : White;
                    builder.Side(new(side * (half + 0.01f), 1.12f, corner * (1.08f + stripe * 0.16f)), side, 0.16f, 0.2f);
                }
            }
        }
        Fill(Rubble, new(0f, 1.42f, 0f), new(1.6f, 0.36f, 3.6f), new(0.75f, 0.8f));
        Fill(Rubble * 0.85f, new(-0.15f, 1.65f, 0.6f), new(1.1f, 0.5f, 1.7f), new(0.3f, 0.35f));
        Fill(Sand, new(0.2f, 1.6f, -0.75f), new(0.95f, 0.4f, 1.3f), new(0.25f, 0.3f));
        foreach (
            var (x, y, z) in ((float, float, float)[])
                [(0.45f, 1.66f, 0.2f), (0.5f, 1.64f, 1.2f), (-0.5f, 1.64f, -0.35f), (-0.4f, 1.64f, -1.15f), (0.1f, 1.66f, 1.45f)]
        )
            Fill(Red * 0.7f, new(x, y, z), new(0.24f, 0.14f, 0.13f), Vector2.One);
        builder.Color = Wood;
        builder.Rod(new(-0.4f, 1.2f, -1f), new(0.5f, 2.3f, 0.4f), 0.07f, 0.07f);
        builder.Rod(new(0.3f, 1.3f, 0.9f), new(-0.75f, 1.95f, -0.5f), 0.05f, 0.05f);
        return MakeCurbsideModel("Skip", builder, new(1.7f, 1.5f, 3.4f));

        void Fill(Color color, Vector3 center, Vector3 size, Vector2 top)
        {
            builder.Color = color;
            builder.TaperedBox(center, size, top);
        }
    }

    /// <summary>
    /// Makes a model that can stand on a street. Its collider is in <see cref="SceneryModel.Posts"/>, because
    /// <see cref="SceneryModel.Solid"/> would keep it off the streets.
    /// </summary>
    static SceneryModel MakeCurbsideModel(string name, MeshBuilder builder, Vector3 size) =>
        SceneryModel.From(name, builder) with
        {
            Posts = [new(new(0f, size.Y / 2f, 0f), size)],
            MaxDistance = CurbsideMaxDistance,
        };
}
