using System.Numerics;

namespace ZarnWorld;

/// <summary>Texture of a bullet hole: small and dark, with a chipped, dusty rim.</summary>
static class HolePicture
{
    const int Size = 32;

    public static PictureTexture Get() => TextureCache.Get("Bullet hole", Paint);

    static PictureTexture Paint()
    {
        var random = new Random(11);
        Span<float> rim = stackalloc float[12];
        foreach (ref var part in rim)
            part = 0.55f + 0.35f * random.NextSingle();
        var pixels = new byte[Size * Size * 4];
        for (var i = 0; i < Size * Size; i++)
        {
            var at = new Vector2(i % Size + 0.5f, i / Size + 0.5f) / (Size / 2f) - Vector2.One;
            var (distance, angle) = (at.Length(), (MathF.Atan2(at.Y, at.X) / MathF.Tau + 1f) % 1f * rim.Length);
            var edge = float.Lerp(rim[(int)angle % rim.Length], rim[((int)angle + 1) % rim.Length], angle % 1f);
            var hole = Math.Clamp((0.34f - distance) * 9f, 0f, 1f);
            var chips = Math.Clamp((edge - distance) * 5f, 0f, 1f);
            pixels.AsSpan(i * 4, 3).Fill((byte)(150f - 135f * hole));
            pixels[i * 4 + 3] = (byte)(255f * MathF.Max(hole, 0.45f * chips));
        }
        return new(Size, Size, pixels) { Name = "Bullet hole", Repeats = false };
    }
}
