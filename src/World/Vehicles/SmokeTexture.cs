using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// A puff of smoke or dust: overlapping billows with darker hollows between them. A few puffs together look like a cloud.
/// </summary>
static class SmokeTexture
{
    const int Size = 64;
    const int Billows = 17;

    public static PictureTexture Get() => TextureCache.Get("Smoke", Paint);

    static PictureTexture Paint()
    {
        var random = new Random(5);
        Span<(Vector2 Center, float Radius)> billows = stackalloc (Vector2, float)[Billows];
        foreach (ref var billow in billows)
        {
            var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            var from = 0.62f * MathF.Sqrt(random.NextSingle());
            billow = (new(cos * from, sin * from), 0.22f + 0.2f * random.NextSingle());
        }
        var pixels = new byte[Size * Size * 4];
        for (var i = 0; i < Size * Size; i++)
        {
            var at = new Vector2(i % Size + 0.5f, i / Size + 0.5f) / (Size / 2f) - Vector2.One;
            var (clear, height) = (1f, 0f);
            foreach (var (center, radius) in billows)
            {
                var share = Math.Clamp(1f - Vector2.DistanceSquared(at, center) / (radius * radius), 0f, 1f);
                clear *= 1f - 0.5f * share;
                height = MathF.Max(height, share);
            }
            // Fade out toward the picture's edge.
            var rim = Math.Clamp((1f - at.Length()) * 2.5f, 0f, 1f);
            pixels.AsSpan(i * 4, 3).Fill((byte)(255f * (0.84f + 0.16f * height)));
            pixels[i * 4 + 3] = (byte)(255f * (1f - clear) * rim);
        }
        return new(Size, Size, pixels) { Name = "Smoke", Repeats = false };
    }
}
