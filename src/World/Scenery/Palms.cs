using System.Numerics;

namespace ZarnWorld;

/// <summary>Palms for a promenade, with a bent trunk and a crown of drooping fronds.</summary>
public static class Palms
{
    static readonly Color Bark = new(0.5f, 0.42f, 0.32f);
    static readonly Color Leaf = new(0.45f, 0.58f, 0.25f);
    static readonly Lazy<SceneryModel[]> all = new(() => [.. Enumerable.Range(0, 2).Select(Make)]);

    public static IReadOnlyList<SceneryModel> All => all.Value;

    static SceneryModel Make(int variant) =>
        Form(variant, 11) with
        {
            SimplifiedModel = Form(variant, 6),
            DetailDistance = 80f,
            Solid = new(new(0f, 1.5f, 0f), new(0.4f, 3f, 0.4f)),
        };

    static SceneryModel Form(int variant, int fronds)
    {
        var (height, lean) = (7.5f + variant * 1.8f, 0.5f + variant * 0.3f);
        var builder = new MeshBuilder("Paint") { Color = Bark };
        Vector3 middle = new(lean * 0.35f, height * 0.5f, 0f);
        Vector3 top = new(lean, height, 0f);
        builder.Rod(new(0f, -0.3f, 0f), middle, 0.24f, 0.17f);
        builder.Rod(middle, top, 0.17f, 0.14f);
        for (var i = 0; i < fronds; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / fronds + i % 2 * 0.2f);
            var (outward, side) = (new Vector3(cos, 0f, sin), new Vector3(-sin, 0f, cos));
            var lift = i % 2 == 0 ? 0.9f : 0.35f;
            Vector3 bend = top + outward * 1.7f + Vector3.UnitY * lift;
            Vector3 tip = top + outward * (3.1f + i % 3 * 0.3f) - Vector3.UnitY * (0.7f + i % 3 * 0.3f);
            builder.Color = Leaf * (0.85f + 0.08f * (i % 4));
            Frond(top, bend, 0.16f, 0.5f);
            Frond(bend, tip, 0.5f, 0.04f);

            // Two halves that droop from a rib, visible from above and below.
            void Frond(Vector3 from, Vector3 to, float widthFrom, float widthTo)
            {
                var hang = -0.35f * Vector3.UnitY;
                foreach (var half in (float[])[-1f, 1f])
                {
                    Vector3 a = from + (side * half + hang) * widthFrom;
                    Vector3 b = to + (side * half + hang) * widthTo;
                    builder.Face(from, a, b, to);
                    builder.Face(to, b, a, from);
                }
            }
        }
        return SceneryModel.From("Palm", builder);
    }
}
