namespace ZarnWorld;

/// <summary>
/// Seamless textures of large surfaces, generated when first needed. They are near white: the material and the vertices give the color, and
/// vary it enough to hide the repetition.
/// </summary>
public static class SurfaceTextures
{
    const int Size = 512;

    /// <summary>Stones in tar, stretched along the road (y) so that there is still detail to see far ahead.</summary>
    public static PictureTexture Asphalt => Get("Asphalt", static (x, y) =>
        {
            var stone = Noise.At(x * 200f, y * 128f, 0, 1);
            var grain = stone switch
            {
                > 0.6f => 0.09f,
                < -0.7f => -0.09f,
                _ => stone * 0.05f,
            };
            var streak = Noise.At(x * 64f, y * 8f, 64, 2) * 0.05f + Noise.At(x * 16f, y * 4f, 16, 12) * 0.05f;
            return 0.77f + grain + streak + Noise.Layers(x * 4f, y * 4f, 3, 4, 3) * 0.05f;
        });

    public static PictureTexture Grass => Get("Grass", static (x, y) =>
        {
            var blade = Noise.At(x * 170f, y * 85f, 0, 4) * 0.15f + Noise.At(x * 85f, y * 170f, 0, 14) * 0.13f;
            return 0.74f + blade + Noise.Layers(x * 6f, y * 6f, 4, 6, 5) * 0.07f;
        });

    public static PictureTexture Gravel => Get("Gravel", static (x, y) =>
        {
            // Soft earth with scattered stones.
            var stone = MathF.Max(Noise.At(x * 72f, y * 72f, 72, 6) - 0.42f, 0f);
            var shade = MathF.Max(Noise.At(x * 72f + 0.25f, y * 72f + 0.35f, 72, 6) - 0.42f, 0f);
            return 0.78f
                + Noise.Layers(x * 6f, y * 6f, 5, 6, 15) * 0.13f
                + Noise.At(x * 160f, y * 160f, 160, 7) * 0.05f
                + stone * 0.34f
                - shade * 0.26f;
        });

    public static PictureTexture Concrete => Get("Concrete", static (x, y) =>
        {
            var joint = MathF.Min(Edge(x * 2f), Edge(y * 2f)) < 0.012f ? 0.22f : 0f;
            return 0.9f + Noise.Layers(x * 6f, y * 6f, 5, 6, 8) * 0.1f - joint;
        });

    /// <summary>Paving slabs, each slightly lighter or darker than its neighbors.</summary>
    public static PictureTexture Paving => Get("Paving", static (x, y) =>
        {
            const int rows = 8;
            const int slabs = 6;
            var row = (int)(y * rows);
            var along = x * slabs + (row % 2 == 0 ? 0f : 0.5f);
            var slab = (int)MathF.Floor(along) % slabs;
            var isJoint = Edge(along) / slabs < 0.005f || Edge(y * rows) / rows < 0.005f;
            var tone = Noise.At(slab * 3.7f + 0.5f, row * 2.3f + 0.5f, 0, 31) * 0.09f;
            return (isJoint ? 0.6f : 0.84f + tone) + Noise.Layers(x * 12f, y * 12f, 3, 12, 32) * 0.05f;
        });

    public static PictureTexture Bricks => Get("Bricks", static (x, y) =>
        {
            var row = MathF.Floor(y * 16f);
            var along = x * 8f + (row % 2 == 0 ? 0f : 0.5f);
            var joint = MathF.Min(Edge(along) * 2f, Edge(y * 16f)) < 0.09f;
            return joint
                ? 0.98f
                : 0.72f + Noise.At(MathF.Floor(along) % 8 * 3.7f, row * 2.3f, 0, 9) * 0.14f + Noise.At(x * 100f, y * 100f, 100, 10) * 0.06f;
        });

    public static PictureTexture Metal => Get("Metal", static (x, y) => 0.92f + Noise.At(x * 2f, y * 128f, 128, 11) * 0.06f);

    /// <summary>Distance to the nearest integer.</summary>
    static float Edge(float t) => MathF.Min(t - MathF.Floor(t), MathF.Ceiling(t) - t);

    static PictureTexture Get(string name, Func<float, float, float> shade) => TextureCache.Get(name, () =>
        {
            var pixels = new byte[Size * Size * 4];
            Parallel.For(0, Size, row =>
            {
                for (var column = 0; column < Size; column++)
                {
                    var value = (byte)(Math.Clamp(shade((float)column / Size, (float)row / Size), 0f, 1f) * 255f);
                    var at = (row * Size + column) * 4;
                    pixels[at] = value;
                    pixels[at + 1] = value;
                    pixels[at + 2] = value;
                    pixels[at + 3] = 255;
                }
            });
            return new(Size, Size, pixels) { Name = name };
        });
}
