using System.Numerics;

namespace ZarnWorld;

/// <summary>Broken rock with flat faces in layers, like that of a mountain.</summary>
static class Stones
{
    public static readonly Color Gray = new(0.55f, 0.54f, 0.52f);
    public static readonly Color Red = new(0.66f, 0.36f, 0.24f);

    /// <summary>Size of the texture, in meters.</summary>
    const float TextureLength = 2.6f;

    /// <param name="top">Color of the top, for example that of snow.</param>
    /// <param name="steepness">From 0, round like a pebble, to 1, with steep walls and a flat top.</param>
    public static void Add(
        MeshBuilder builder,
        Vector3 center,
        Vector3 size,
        Color color,
        int seed,
        int sides = 7,
        int layers = 4,
        float steepness = 0.5f,
        Color? top = null
    )
    {
        for (var layer = 0; layer < layers; layer++)
        for (var side = 0; side < sides; side++)
        {
            // Layers alternate between light and dark, and each face has its own shade.
            builder.Color =
                color
                * (
                    0.86f
                    + 0.13f * MathF.Sin(layer * 2.1f + seed)
                    + 0.09f * MathF.Sin(side * 3.7f + layer * 1.3f + seed)
                    + 0.1f * layer / layers
                );
            Vector3 a = At(layer, side);
            Vector3 b = At(layer + 1, side);
            Vector3 c = At(layer + 1, side + 1);
            Vector3 d = At(layer, side + 1);
            var (wide, high) = (Vector3.Distance(a, d) / TextureLength, Vector3.Distance(a, b) / TextureLength);
            builder.Panel(a, b, c, d, Vector2.Zero, new(wide, high));
        }
        builder.Color = top ?? color * 1.08f;
        for (var side = 0; side < sides; side++)
            builder.Face(At(layers, side), center + new Vector3(0f, size.Y / 2f, 0f), At(layers, side + 1));

        Vector3 At(int layer, int side)
        {
            side %= sides;
            var up = layer / (float)layers * 2f - 1f;
            var round = MathF.Sqrt(MathF.Max(1f - up * up * 0.92f, 0f));
            var straight = 1f - 0.1f * (up + 1f);
            var radius = (round + (straight - round) * steepness) * (1f + 0.2f * Noise.At(side * 1.9f + seed * 7.3f, layer * 1.7f + seed));
            var (sin, cos) = MathF.SinCos((side + 0.3f * Noise.At(side * 3.1f, seed)) * MathF.Tau / sides);
            return center + new Vector3(cos * radius, up * 0.97f, sin * radius) * size / 2f;
        }
    }
}
