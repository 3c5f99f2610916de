using System.Numerics;
using ZarnEngine;

namespace ZarnContent;

/// <summary>Leaves, needles and blades with clear gaps between them. Near white: the vertices give the colour.</summary>
static class FoliageTextures
{
    const int Size = 128;

    static readonly Dictionary<string, PictureTexture> Made = [];

    /// <summary>A round bunch of leaves.</summary>
    public static PictureTexture Leaves => Get("Leaves", static canvas =>
    {
        var random = new Random(3);
        for (var i = 0; i < 150; i++)
        {
            var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            var away = MathF.Sqrt(random.NextSingle()) * 0.42f;
            var turn = random.NextSingle() * MathF.Tau;
            canvas.Leaf(new(0.5f + cos * away, 0.5f + sin * away), turn, 0.055f + random.NextSingle() * 0.02f, 0.03f, 0.6f + random.NextSingle() * 0.4f);
        }
    });

    /// <summary>A twig of a conifer that grows from the lower edge upwards.</summary>
    public static PictureTexture Needles => Get("Needles", static canvas =>
    {
        var random = new Random(4);
        for (var i = 0; i < 130; i++)
        {
            var along = i / 130f;
            var length = 0.36f * (1f - along) + 0.09f;
            foreach (var side in (float[])[-1f, 1f])
            {
                var turn = side * (0.75f + random.NextSingle() * 0.35f);
                var (sin, cos) = MathF.SinCos(turn);
                var reach = length * (0.75f + random.NextSingle() * 0.25f);
                canvas.Leaf(new(0.5f + sin * reach / 2f, 1f - along * 0.9f - cos * reach / 2f), turn - MathF.PI / 2f, reach / 2f, 0.013f, 0.6f + random.NextSingle() * 0.4f);
            }
        }
    });

    /// <summary>A whole conifer from the side: the trunk runs up the middle, twigs hang to both sides.</summary>
    public static PictureTexture Conifer => Get("Conifer", static canvas =>
    {
        const int tiers = 19;
        var random = new Random(6);
        for (var tier = tiers; tier > 0; tier--)
        {
            var down = tier / (float)tiers;
            var reach = (0.03f + 0.43f * down) * (0.82f + random.NextSingle() * 0.3f);
            foreach (var side in (float[])[-1f, 1f])
                for (var step = 0; step < 16; step++)
                {
                    var along = step / 15f;
                    var place = new Vector2(0.5f + side * along * reach, down * 0.9f + along * (0.02f + 0.05f * down));
                    canvas.Leaf(place, MathF.PI / 2f + side * (random.NextSingle() - 0.6f), 0.034f * (1.25f - along * 0.7f), 0.013f, 0.55f + 0.25f * along + random.NextSingle() * 0.2f);
                }
        }
    });

    /// <summary>Blades of grass that stand on the lower edge.</summary>
    public static PictureTexture Blades => Get("Blades", static canvas =>
    {
        var random = new Random(5);
        for (var i = 0; i < 46; i++)
        {
            var (foot, lean, height) = (0.06f + random.NextSingle() * 0.88f, (random.NextSingle() - 0.5f) * 0.5f, 0.4f + random.NextSingle() * 0.56f);
            var shade = 0.65f + random.NextSingle() * 0.35f;
            for (var step = 0; step < 12; step++)
            {
                var up = step / 12f;
                canvas.Leaf(new(foot + lean * up * up * height, 1f - up * height), MathF.PI / 2f, 0.05f, 0.017f * (1f - up * 0.8f), shade * (0.7f + 0.3f * up));
            }
        }
    });

    static PictureTexture Get(string name, Action<Canvas> draw)
    {
        if (Made.TryGetValue(name, out var made) && !made.IsDestroyed) return made;
        var canvas = new Canvas();
        draw(canvas);
        return Made[name] = new PictureTexture(Size, Size, canvas.Pixels) { Name = name, Repeats = false };
    }

    sealed class Canvas
    {
        public byte[] Pixels { get; } = new byte[Size * Size * 4];

        /// <summary>Clear, but not black: the smaller copies mix neighbours.</summary>
        public Canvas()
        {
            for (var i = 0; i < Pixels.Length; i += 4) (Pixels[i], Pixels[i + 1], Pixels[i + 2]) = (190, 190, 190);
        }

        /// <summary>An ellipse; all lengths are shares of the picture.</summary>
        public void Leaf(Vector2 centre, float turn, float halfLength, float halfWidth, float shade)
        {
            var (sin, cos) = MathF.SinCos(turn);
            var reach = (int)(MathF.Max(halfLength, halfWidth) * Size) + 1;
            var (middleX, middleY) = ((int)(centre.X * Size), (int)(centre.Y * Size));
            for (var y = Math.Max(middleY - reach, 0); y <= Math.Min(middleY + reach, Size - 1); y++)
                for (var x = Math.Max(middleX - reach, 0); x <= Math.Min(middleX + reach, Size - 1); x++)
                {
                    var way = new Vector2((x + 0.5f) / Size, (y + 0.5f) / Size) - centre;
                    var (along, aside) = ((way.X * cos + way.Y * sin) / halfLength, (way.Y * cos - way.X * sin) / halfWidth);
                    if (along * along + aside * aside > 1f) continue;
                    // One half of a leaf lies in the other's light.
                    var value = (byte)(Math.Clamp(shade * (aside > 0f ? 1f : 0.86f), 0f, 1f) * 255f);
                    var at = (y * Size + x) * 4;
                    (Pixels[at], Pixels[at + 1], Pixels[at + 2], Pixels[at + 3]) = (value, value, value, 255);
                }
        }
    }
}
