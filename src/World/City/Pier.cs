using System.Numerics;

namespace ZarnWorld;

/// <summary>A wooden pier that runs out to sea from the promenade, wide enough for a car, with a pavilion at its end.</summary>
static class Pier
{
    const float Length = 150f;
    const float HalfWidth = 5f;
    const float Section = 10f;
    static readonly Color Planks = new(0.56f, 0.45f, 0.33f);
    static readonly Color White = new(0.94f, 0.93f, 0.9f);
    static readonly Color Blue = new(0.3f, 0.52f, 0.6f);

    static readonly Vector2 start = CityMap.Corner(15f, 0f) - new Vector2(0f, StreetKind.Street.ToFronts - 0.4f);

    /// <summary>The walkable area between the railings, from the promenade's sidewalk to the pavilion.</summary>
    public static (Vector2 Low, Vector2 High) Deck =>
        (start - new Vector2(HalfWidth - 0.2f, Length), start + new Vector2(HalfWidth - 0.2f, 0.6f));
    public const float DeckLevel = CityLand.Quay + StreetBuilder.CurbHeight;

    public static void Build(Transform root)
    {
        var builder = new MeshBuilder("Concrete");
        const int sections = (int)(Length / Section);
        List<Bounds> solids = [new(new(0f, -0.35f, -Length / 2f), new(2f * HalfWidth, 0.7f, Length))];
        for (var i = 0; i < sections; i++)
        {
            var (near, far) = (-i * Section, -(i + 1) * Section);
            builder.Slot("Paint").Color = Planks * (i % 2 == 0 ? 1f : 0.94f);
            builder.Box(new(0f, -0.2f, (near + far) / 2f), new(2f * HalfWidth, 0.4f, Section));
            foreach (var side in (float[])[-1f, 1f])
            {
                builder.Color = Planks * 0.6f;
                builder.Rod(new(side * (HalfWidth - 0.6f), -12f, far), new(side * (HalfWidth - 0.6f), -0.3f, far), 0.3f, 0.3f);
                builder.Color = White;
                builder.Box(new(side * (HalfWidth - 0.1f), 1f, (near + far) / 2f), new(0.1f, 0.1f, Section));
                builder.Rod(new(side * (HalfWidth - 0.1f), 0f, far), new(side * (HalfWidth - 0.1f), 1.05f, far), 0.07f, 0.07f);
            }
        }
        foreach (var side in (float[])[-1f, 1f])
            solids.Add(new(new(side * (HalfWidth - 0.1f), 0.5f, -Length / 2f), new(0.14f, 1f, Length)));
        Pavilion(builder, solids);
        var pier = SceneryModel.From("Pier", builder) with { Posts = solids };
        var placed = pier.Place(root, new(start.X, DeckLevel, start.Y));
        placed.Layer = Layers.Ground;
    }

    /// <summary>Adds the pavilion, on a platform of its own.</summary>
    static void Pavilion(MeshBuilder builder, List<Bounds> solids)
    {
        const float half = 12f;
        const float middle = -Length - half + 0.5f;
        const float height = 4.4f;
        builder.Slot("Paint").Color = Planks;
        builder.Box(new(0f, -0.2f, middle), new(2f * half, 0.4f, 2f * half));
        solids.Add(new(new(0f, -0.35f, middle), new(2f * half, 0.7f, 2f * half)));
        builder.Color = White;
        foreach (var x in (float[])[-7f, -2.4f, 2.4f, 7f])
        foreach (var z in (float[])[-7f, 7f])
        {
            builder.Block(new(x, height / 2f, middle + z), new(0.35f, height, 0.35f));
            solids.Add(new(new(x, height / 2f, middle + z), new(0.35f, height, 0.35f)));
        }
        builder.Color = Blue;
        builder.TaperedBox(new(0f, height + 1.6f, middle), new(17f, 3.2f, 17f), new(0.12f));
        builder.Slot("Lamp").Color = Color.White;
        builder.Box(new(0f, height - 0.1f, middle), new(12f, 0.12f, 0.4f));
        builder.Slot("Paint").Color = White;
        foreach (
            var (x, z, width, depth) in ((float, float, float, float)[])
                [(-half, 0f, 0.1f, 2f * half), (half, 0f, 0.1f, 2f * half), (0f, -half, 2f * half, 0.1f)]
        )
        {
            builder.Box(new(x, 1f, middle + z), new(width, 0.1f, depth));
            solids.Add(new(new(x, 0.5f, middle + z), new(width + 0.05f, 1f, depth + 0.05f)));
        }
    }
}
