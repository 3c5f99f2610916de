using System.Numerics;

namespace ZarnWorld;

/// <summary>What works in a quarry: cranes, a crusher with its belt, heaps of what comes out.</summary>
public static class QuarryThings
{
    static readonly Color Yellow = new(0.9f, 0.62f, 0.1f), Steel = new(0.42f, 0.42f, 0.43f), Dark = new(0.15f, 0.15f, 0.16f),
        Rust = new(0.5f, 0.27f, 0.16f);

    static readonly Lazy<SceneryModel> crane = new(MakeCrane), crusher = new(MakeCrusher), heap = new(MakeHeap), digger = new(MakeDigger);

    /// <summary>38 metres high, its arm over +x.</summary>
    public static SceneryModel Crane => crane.Value;
    public static SceneryModel Crusher => crusher.Value;
    public static SceneryModel Heap => heap.Value;
    public static SceneryModel Digger => digger.Value;

    static SceneryModel MakeCrane()
    {
        const float height = 34f;
        var builder = new MeshBuilder("Paint") { Color = Yellow };
        Lattice(builder, Vector3.Zero, Vector3.UnitY * height, Vector3.UnitX, 0.9f, 11);
        Lattice(builder, new(-11f, height, 0f), new(30f, height, 0f), Vector3.UnitY, 0.7f, 13);
        builder.Rod(new(0f, height, 0f), new(0f, height + 5f, 0f), 0.25f, 0.15f);
        builder.Color = Dark;
        builder.Rod(new(0f, height + 5f, 0f), new(24f, height + 0.7f, 0f), 0.05f, 0.05f);
        builder.Rod(new(0f, height + 5f, 0f), new(-10f, height + 0.7f, 0f), 0.05f, 0.05f);
        builder.Rod(new(18f, height, 0f), new(18f, 12f, 0f), 0.04f, 0.04f);
        builder.Color = Steel;
        builder.Block(new(-9f, height - 0.6f, 0f), new(3f, 2.2f, 2f));
        builder.Block(new(18f, 11f, 0f), new(3f, 1.4f, 2f));
        builder.Block(new(0f, 0.4f, 0f), new(5f, 1.2f, 5f));
        builder.Color = Yellow;
        builder.Block(new(1.4f, height - 1.6f, 0f), new(1.6f, 2f, 1.6f));
        return SceneryModel.From("Crane", builder, new(new(0f, 4f, 0f), new(5f, 8f, 5f)));
    }

    /// <summary>Four bars with struts in zigzag between them.</summary>
    static void Lattice(MeshBuilder builder, Vector3 from, Vector3 to, Vector3 aside, float half, int fields)
    {
        var other = Vector3.UnitZ;
        Vector3[] corners = [(aside + other) * half, (aside - other) * half, (-aside - other) * half, (-aside + other) * half];
        foreach (var corner in corners) builder.Rod(from + corner, to + corner, 0.1f, 0.1f);
        for (var field = 0; field < fields; field++)
            for (var side = 0; side < 4; side++)
                builder.Rod(Vector3.Lerp(from, to, field / (float)fields) + corners[(side + field % 2) % 4],
                    Vector3.Lerp(from, to, (field + 1f) / fields) + corners[(side + 1 + field % 2 * 3) % 4], 0.05f, 0.05f);
    }

    static SceneryModel MakeCrusher()
    {
        var builder = new MeshBuilder("Metal") { Color = Rust };
        builder.Walls(new(-5f, 0f, -4f), new(5f, 11f, 4f), new(2f, 2f, 2f));
        builder.Slot("Paint").Color = Steel;
        builder.TaperedBox(new(0f, 12f, 0f), new(10.4f, 2f, 8.4f), new(0.5f, 0.4f));
        builder.Color = Dark;
        builder.Front(new(0f, 2f, -4.05f), 3.6f, 4f);
        // The belt up to the roof, on stilts.
        builder.Color = Yellow * 0.85f;
        Vector3 low = new(26f, 1f, 0f), high = new(4f, 10.5f, 0f);
        RoadBuilder.Bar(builder, low, high, 0f, 0.7f, 1.6f);
        builder.Color = Steel;
        foreach (var part in (float[])[0.2f, 0.45f, 0.7f])
            foreach (var z in (float[])[-0.7f, 0.7f])
            {
                var top = Vector3.Lerp(low, high, part) + Vector3.UnitZ * z;
                builder.Rod(top with { Y = -0.4f }, top, 0.1f, 0.1f);
            }
        return SceneryModel.From("Crusher", builder, new(new(0f, 5.5f, 0f), new(10f, 11f, 8f)));
    }

    static SceneryModel MakeHeap()
    {
        const int sides = 14;
        var builder = new MeshBuilder("Paint");
        for (var side = 0; side < sides; side++)
        {
            Vector3 At(int s, float radius, float up)
            {
                var (sin, cos) = MathF.SinCos(s % sides * MathF.Tau / sides);
                var bulge = radius * (1f + 0.13f * Noise.At(s % sides * 1.7f, radius));
                return new(sin * bulge, up, cos * bulge);
            }
            builder.Color = new Color(0.62f, 0.42f, 0.3f) * (0.86f + 0.1f * MathF.Sin(side * 2.3f));
            builder.Face(At(side, 9f, -0.6f), At(side, 4.2f, 3.6f), At(side + 1, 4.2f, 3.6f), At(side + 1, 9f, -0.6f));
            builder.Face(At(side, 4.2f, 3.6f), new(0f, 6.2f, 0f), At(side + 1, 4.2f, 3.6f));
        }
        return SceneryModel.From("Heap", builder, new(new(0f, 2f, 0f), new(9f, 4f, 9f)));
    }

    static SceneryModel MakeDigger()
    {
        var builder = new MeshBuilder("Paint") { Color = Dark };
        foreach (var x in (float[])[-1.5f, 1.5f]) builder.TaperedBox(new(x, 0.6f, 0f), new(0.8f, 1.2f, 4.8f), new(1f, 0.8f));
        builder.Color = Yellow;
        builder.Block(new(0f, 2.2f, -0.6f), new(3.2f, 1.7f, 3.8f));
        builder.Block(new(-0.9f, 3.6f, 0.6f), new(1.3f, 1.6f, 1.7f));
        RoadBuilder.Bar(builder, new(0.6f, 2.4f, 1.2f), new(0.6f, 6f, 5f), 0f, 0.7f, 0.5f);
        RoadBuilder.Bar(builder, new(0.6f, 6f, 5f), new(0.6f, 2f, 8f), 0f, 0.5f, 0.4f);
        builder.Color = Steel;
        builder.TaperedBox(new(0.6f, 1.4f, 8f), new(1.6f, 1.3f, 1.2f), new(1f, 0.6f));
        builder.Slot("Windows").Color = Color.White;
        builder.Box(new(-0.9f, 3.7f, 0.62f), new(1.34f, 1f, 1.4f));
        return SceneryModel.From("Digger", builder, new(new(0f, 1.8f, 0f), new(3.8f, 3.6f, 5f)));
    }
}
