using System.Numerics;

namespace ZarnWorld;

/// <summary>Palms for a promenade, with a bent trunk and a crown of drooping fronds.</summary>
public static class Palms
{
    static readonly Color Bark = new(0.43f, 0.4f, 0.36f);
    static readonly Color Leaf = new(0.42f, 0.55f, 0.27f);
    static readonly Color OldLeaf = new(0.5f, 0.5f, 0.28f);
    static readonly Lazy<SceneryModel[]> all = new(() => [.. Enumerable.Range(0, 2).Select(Make)]);

    public static IReadOnlyList<SceneryModel> All => all.Value;

    static SceneryModel Make(int variant) =>
        Form(variant, fronds: 15, steps: 3) with
        {
            SimplifiedModel = Form(variant, fronds: 9, steps: 2),
            DetailDistance = 80f,
            Solid = new(new(0f, 1.5f, 0f), new(0.4f, 3f, 0.4f)),
        };

    /// <param name="steps">Number of straight pieces that a frond and the trunk are made of.</param>
    static SceneryModel Form(int variant, int fronds, int steps)
    {
        var height = 7.5f + variant * 1.8f;
        var lean = 0.5f + variant * 0.3f;
        var builder = new MeshBuilder("Plant");
        Trunk(builder, height, lean, steps);
        for (var i = 0; i < fronds; i++)
        {
            // The golden angle, so that no frond hides the one below it. The first ones stand nearly upright, the last ones hang.
            var (sin, cos) = MathF.SinCos(i * 2.39996f + variant);
            var age = i / (fronds - 1f);
            Frond(builder, new(lean, height, 0f), new(cos, 0f, sin), age, steps);
        }
        return SceneryModel.From("Palm", builder);
    }

    static void Trunk(MeshBuilder builder, float height, float lean, int steps)
    {
        const int sides = 5;
        for (var step = 0; step < steps; step++)
        for (var side = 0; side < sides; side++)
        {
            builder.Quad(At(side, step), At(side, step + 1), At(side + 1, step + 1), At(side + 1, step));

            int At(int corner, int level)
            {
                var up = level / (float)steps;
                var radius = 0.24f - 0.11f * up;
                var (sin, cos) = MathF.SinCos(corner * MathF.Tau / sides);
                builder.Color = Bark * (0.85f + 0.15f * MathF.Sin(corner % sides * 2.1f));
                return builder.Vertex(
                    new(lean * up * up + cos * radius, (height + 0.3f) * up - 0.3f, sin * radius),
                    new(cos, 0f, sin),
                    FoliageTexture.Plain.At(0.5f, 0.5f)
                );
            }
        }
    }

    /// <summary>Adds a frond that arches outward. Its leaflets hang from both sides of the rib.</summary>
    /// <param name="age">0 for the youngest frond, 1 for the oldest.</param>
    static void Frond(MeshBuilder builder, Vector3 top, Vector3 outward, float age, int steps)
    {
        const float halfWidth = 0.75f;
        var length = 3.1f + 0.5f * MathF.Sin(age * MathF.PI);
        var (rise, fall) = (float.Lerp(3.2f, 0.4f, age), float.Lerp(2.6f, 3f, age));
        var color = Color.Lerp(Leaf, OldLeaf, age * age);
        foreach (var side in (float[])[-1f, 1f])
        {
            var aside = side * new Vector3(-outward.Z, 0f, outward.X);
            var normal = Vector3.Normalize(outward * 0.5f + aside * 0.7f + Vector3.UnitY * Foliage.UpwardTilt);
            for (var step = 0; step < steps; step++)
                builder.Quad(At(step, 0f), At(step + 1, 0f), At(step + 1, 1f), At(step, 1f));

            int At(int level, float fromRib)
            {
                var along = level / (float)steps;
                var rib = top + outward * (length * along * (1f - 0.2f * along)) + Vector3.UnitY * (rise * along - fall * along * along);
                builder.Color = color * (0.75f + 0.35f * along);
                return builder.Vertex(
                    rib + (aside - 0.6f * Vector3.UnitY) * (halfWidth * fromRib),
                    normal,
                    FoliageTexture.Twig.At(0.5f + side * fromRib * 0.5f, 1f - along)
                );
            }
        }
    }
}
