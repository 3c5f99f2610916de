using System.Numerics;
using System.Runtime.CompilerServices;

namespace ZarnWorld;

/// <summary>
/// Texture atlas of leaves, twigs, grass, and whole trees. All plants share it, so neighboring ones are drawn together. It's nearly white,
/// because the vertices supply the color.
/// </summary>
static class FoliageTexture
{
    const int Width = 1024;
    const int Height = 512;
    const int Gap = 4;

    static readonly AtlasTile ThicketGround = Tile(896, 384, 128, 128);

    /// <summary>A whole broadleaf tree from the side, with its foot in the middle of the lower edge.</summary>
    public static readonly AtlasTile Broadleaf = Tile(0, 0, 256, 256).Shrink(Gap);

    /// <summary>A whole conifer from the side, with its foot in the middle of the lower edge.</summary>
    public static readonly AtlasTile Conifer = Tile(256, 0, 256, 256).Shrink(Gap);

    /// <summary>The broadleaf's crown without its trunk.</summary>
    public static readonly AtlasTile Crown = Tile(Broadleaf.Left + 20, Broadleaf.Top, Broadleaf.Width - 40, 150);

    /// <summary>Several broadleaf trees side by side.</summary>
    public static readonly AtlasTile BroadleafWood = Tile(512, 0, 512, 256).Shrink(Gap);

    /// <summary>Several conifers side by side.</summary>
    public static readonly AtlasTile ConiferWood = Tile(0, 256, 512, 256).Shrink(Gap);

    /// <summary>A round bunch of leaves.</summary>
    public static readonly AtlasTile Leaves = Tile(512, 256, 256, 256).Shrink(Gap);

    /// <summary>Grass that grows from the lower edge.</summary>
    public static readonly AtlasTile Blades = Tile(768, 256, 256, 128).Shrink(Gap);

    /// <summary>
    /// A conifer twig that grows up from the lower edge. Its margin is wide because it's often seen at a shallow angle, where the smallest
    /// mipmaps are used.
    /// </summary>
    public static readonly AtlasTile Twig = Tile(768, 384, 128, 128).Shrink(4 * Gap);

    /// <summary>Dense leaves without gaps.</summary>
    public static readonly AtlasTile Thicket = ThicketGround.Shrink(16);

    /// <summary>Plain white, for bark and stones.</summary>
    public static readonly AtlasTile Plain = Tile(1014, 502, 4, 4);

    static AtlasTile Tile(int left, int top, int width, int height) => new(new(Width, Height), left, top, width, height);

    public static PictureTexture All => TextureCache.Get("Foliage", static () =>
        {
            var pixels = new byte[Width * Height * 4];
            // Mipmaps mix the color of transparent pixels into the edges of the leaves. Black would make these edges dark.
            for (var i = 0; i < pixels.Length; i += 4)
                (pixels[i], pixels[i + 1], pixels[i + 2]) = (150, 150, 150);
            Parallel.Invoke(
                () => PaintBroadleaf(new(pixels, Broadleaf, 1), new(0.5f, 0.98f), 0.95f, 1f),
                () => PaintConifer(new(pixels, Conifer, 2), new(0.5f, 0.98f), 0.95f, 1f),
                () => PaintWood(new(pixels, BroadleafWood, 3), PaintBroadleaf),
                () => PaintWood(new(pixels, ConiferWood, 4), PaintConifer),
                () => PaintLeaves(new(pixels, Leaves, 5)),
                () => PaintBlades(new(pixels, Blades, 6)),
                () => PaintTwig(new(pixels, Twig, 7)),
                () => PaintThicket(new(pixels, ThicketGround, 8))
            );
            return new(Width, Height, pixels) { Name = "Foliage", Repeats = false };
        });

    static void PaintBroadleaf(Brush brush, Vector2 foot, float height, float shade)
    {
        const int boughs = 9;
        const int leaves = 110;
        brush.Bark(foot, foot - new Vector2(0f, height * 0.5f), height * 0.026f, shade);
        // Paint the rear and lower boughs first, in a darker shade.
        for (var bough = 0; bough <= boughs; bough++)
        {
            var isMiddle = bough == boughs;
            var (sin, cos) = MathF.SinCos(bough * 2.39996f + 1f);
            var rise = bough / (float)boughs;
            var center =
                foot + height * new Vector2(isMiddle ? 0f : cos * 0.27f * (1.08f - rise * 0.2f), -0.5f - rise * 0.23f + sin * 0.04f);
            var radius = height * (isMiddle ? 0.21f : 0.155f + brush.Next() * 0.035f);
            brush.Spot(center, 0f, radius * 0.88f, radius * 0.8f, shade * (0.5f + 0.16f * rise));
            for (var leaf = 0; leaf < leaves; leaf++)
            {
                var (leafSin, leafCos) = MathF.SinCos(brush.Next() * MathF.Tau);
                var distance = MathF.Sqrt(brush.Next());
                var position = center + new Vector2(leafCos, leafSin * 0.88f) * distance * radius;
                // Light comes from above and slightly from the left.
                var light = 0.75f + 0.1f * rise - 0.24f * leafSin * distance - 0.08f * leafCos * distance + (brush.Next() - 0.5f) * 0.2f;
                brush.Spot(position, brush.Next() * MathF.Tau, height * 0.021f, height * 0.013f, shade * light);
            }
        }
    }

    static void PaintConifer(Brush brush, Vector2 foot, float height, float shade)
    {
        const int tiers = 22;
        const int steps = 14;
        brush.Bark(foot, foot - new Vector2(0f, height * 0.3f), height * 0.016f, shade);
        for (var tier = tiers; tier > 0; tier--)
        {
            var down = tier / (float)tiers;
            foreach (var side in (float[])[-1f, 1f])
            {
                var reach = height * (0.012f + 0.21f * down) * (0.78f + brush.Next() * 0.4f);
                for (var step = 0; step < steps; step++)
                {
                    var along = step / (steps - 1f);
                    var position =
                        foot + new Vector2(side * along * reach, height * (down * 0.87f - 0.985f + along * (0.015f + 0.055f * down)));
                    var light = 0.5f + 0.3f * along + brush.Next() * 0.22f - side * 0.04f;
                    brush.Spot(
                        position,
                        MathF.PI / 2f + side * (brush.Next() - 0.6f),
                        height * 0.034f * (1.2f - along * 0.75f),
                        height * 0.012f * (1.2f - along * 0.5f),
                        shade * light
                    );
                }
            }
        }
    }

    /// <summary>Paints smaller and darker trees in the back, larger ones in front, and bushes between them.</summary>
    static void PaintWood(Brush brush, Action<Brush, Vector2, float, float> paintTree)
    {
        const int behind = 6;
        const int inFront = 4;
        for (var i = 0; i < behind; i++)
            paintTree(brush, new(0.35f + i * 1.3f / (behind - 1f), 0.96f), 0.6f + brush.Next() * 0.26f, 0.78f);
        for (var i = 0; i < 420; i++)
        {
            var x = brush.Next();
            var top = 0.09f * MathF.Sin(x * MathF.PI) * (1f + 0.5f * MathF.Sin(x * 31f));
            brush.Spot(
                new(0.16f + x * 1.68f, 0.99f - brush.Next() * top),
                brush.Next() * MathF.Tau,
                0.022f,
                0.014f,
                0.45f + brush.Next() * 0.25f
            );
        }
        for (var i = 0; i < inFront; i++)
            paintTree(brush, new(0.3f + (i + (brush.Next() - 0.5f) * 0.4f) * 1.4f / (inFront - 1f), 0.98f), 0.68f + i * 7 % 4 * 0.08f, 1f);
    }

    static void PaintLeaves(Brush brush)
    {
        for (var i = 0; i < 420; i++)
        {
            var (sin, cos) = MathF.SinCos(brush.Next() * MathF.Tau);
            // Paint fewer leaves toward the edge. Otherwise, a bunch would have a visible outline from the side, where the
            // smallest mipmaps are used.
            var distance = MathF.Pow(brush.Next(), 0.8f) * 0.45f;
            brush.Spot(
                new(0.5f + cos * distance, 0.5f + sin * distance),
                brush.Next() * MathF.Tau,
                0.036f + brush.Next() * 0.014f,
                0.02f,
                0.6f + brush.Next() * 0.4f
            );
        }
    }

    static void PaintThicket(Brush brush)
    {
        brush.Spot(new(0.5f, 0.5f), 0f, 2f, 2f, 0.5f);
        for (var i = 0; i < 620; i++)
            brush.Spot(
                new(brush.Next(), brush.Next()),
                brush.Next() * MathF.Tau,
                0.05f,
                0.028f,
                0.52f + i / 620f * 0.25f + brush.Next() * 0.2f
            );
        brush.Spot(new(0.937f, 0.937f), 0f, 0.06f, 0.06f, 1f, isHalved: false);
    }

    static void PaintTwig(Brush brush)
    {
        for (var i = 0; i < 130; i++)
        {
            var along = i / 130f;
            var length = 0.36f * (1f - along) + 0.09f;
            foreach (var side in (float[])[-1f, 1f])
            {
                var turn = side * (0.75f + brush.Next() * 0.35f);
                var (sin, cos) = MathF.SinCos(turn);
                var reach = length * (0.75f + brush.Next() * 0.25f);
                brush.Spot(
                    new(0.5f + sin * reach / 2f, 1f - along * 0.9f - cos * reach / 2f),
                    turn - MathF.PI / 2f,
                    reach / 2f,
                    0.013f,
                    0.6f + brush.Next() * 0.4f
                );
            }
        }
    }

    static void PaintBlades(Brush brush)
    {
        const int steps = 12;
        for (var i = 0; i < 130; i++)
        {
            // The blades are tallest in the middle, so that a tuft has no corners.
            var foot = 1f + (brush.Next() + brush.Next() - 1f) * 0.85f;
            var height = (0.3f + brush.Next() * 0.62f) * MathF.Sqrt(MathF.Sin(foot / 2f * MathF.PI));
            var (lean, shade) = ((foot - 1f) * 0.45f + (brush.Next() - 0.5f) * 0.5f, 0.84f + brush.Next() * 0.16f);
            for (var step = 0; step < steps; step++)
            {
                var up = step / (float)steps;
                brush.Spot(
                    new(foot + lean * up * up * height, 1f - up * height),
                    MathF.PI / 2f,
                    0.05f,
                    0.019f * (1f - up * 0.75f),
                    shade * (0.82f + 0.18f * up)
                );
            }
        }
    }

    /// <summary>Paints within a tile. All lengths are relative to its height.</summary>
    sealed class Brush(byte[] pixels, AtlasTile tile, int seed)
    {
        /// <summary>Vertices color plants green. This factor turns that into the brown of bark.</summary>
        static readonly Vector3 BarkTint = new(0.66f, 0.5f, 0.76f);

        readonly Random random = new(seed);

        public float Next() => random.NextSingle();

        /// <summary>
        /// Draws an ellipse. It's compiled with full optimization right away. Otherwise, the runtime would optimize it only after the
        /// thousands of calls at startup.
        /// </summary>
        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        public void Spot(Vector2 center, float turn, float halfLength, float halfWidth, float shade, bool isHalved = true)
        {
            var (sin, cos) = MathF.SinCos(turn);
            var reach = new Vector2(MathF.Max(halfLength, halfWidth));
            var (left, top, right, bottom) = Pixels(center - reach, center + reach);
            for (var y = top; y <= bottom; y++)
            for (var x = left; x <= right; x++)
            {
                var offset = new Vector2(x + 0.5f, y + 0.5f) / tile.Height - center;
                var (along, aside) = ((offset.X * cos + offset.Y * sin) / halfLength, (offset.Y * cos - offset.X * sin) / halfWidth);
                // One half of a leaf is slightly darker.
                if (along * along + aside * aside <= 1f)
                    Put(x, y, new Vector3(isHalved && aside <= 0f ? shade * 0.86f : shade));
            }
        }

        public void Bark(Vector2 foot, Vector2 top, float halfWidth, float shade)
        {
            var (left, high, right, low) = Pixels(new(foot.X - halfWidth, top.Y), new(foot.X + halfWidth, foot.Y));
            for (var y = high; y <= low; y++)
            for (var x = left; x <= right; x++)
                Put(x, y, BarkTint * (shade * (0.78f - 0.22f * (x / (float)tile.Height - foot.X) / halfWidth)));
        }

        (int Left, int Top, int Right, int Bottom) Pixels(Vector2 from, Vector2 to) =>
            (
                Math.Max((int)(from.X * tile.Height), 0),
                Math.Max((int)(from.Y * tile.Height), 0),
                Math.Min((int)(to.X * tile.Height), tile.Width - 1),
                Math.Min((int)(to.Y * tile.Height), tile.Height - 1)
            );

        void Put(int x, int y, Vector3 color)
        {
            var at = ((tile.Top + y) * Width + tile.Left + x) * 4;
            color = Vector3.Clamp(color, Vector3.Zero, Vector3.One) * 255f;
            pixels[at] = (byte)color.X;
            pixels[at + 1] = (byte)color.Y;
            pixels[at + 2] = (byte)color.Z;
            pixels[at + 3] = 255;
        }
    }
}
