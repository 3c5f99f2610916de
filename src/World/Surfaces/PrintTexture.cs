using System.Numerics;

namespace ZarnWorld;

/// <summary>Texture atlas of everything printed on boards and signs along a road, and of rows of seats.</summary>
static class PrintTexture
{
    const int Width = 1024;
    const int Height = 512;

    /// <summary>
    /// Margin around each tile, in pixels. It repeats the tile's outermost colors, so that mipmaps don't mix in its neighbors.
    /// </summary>
    const int Edge = 8;

    static readonly Color White = new(0.9f, 0.9f, 0.88f);
    public static readonly Color Red = new(0.75f, 0.13f, 0.1f);
    static readonly Color Dark = new(0.13f, 0.14f, 0.16f);

    /// <summary>Advertisements of car makers, four times as wide as high.</summary>
    public static readonly AtlasTile[] Boards = [.. Enumerable.Range(0, 5).Select(i => Tile(i % 2 * 512, i / 2 * 128, 512, 128))];

    /// <summary>Arrows that point to the right. Three times as wide as high.</summary>
    public static readonly AtlasTile Arrows = Tile(512, 256, 384, 128);

    /// <summary>Signs with one, two, and three bars. Taller than wide.</summary>
    public static readonly AtlasTile[] Bars = [.. Enumerable.Range(0, 3).Select(i => Tile(i * 128, 384, 96, 128))];

    /// <summary>Two rows of twenty squares.</summary>
    public static readonly AtlasTile Checkers = Tile(384, 384, 336, 48);

    /// <summary>The word on a stop sign.</summary>
    public static readonly AtlasTile Stop = Tile(768, 384, 128, 64);

    /// <summary>Nine backrests in a row, in white: the vertices give the color.</summary>
    public static readonly AtlasTile Seats = Tile(384, 448, 512, 64);

    static readonly (string Make, Color Ink, Color Ground)[] Brands =
    [
        ("Lumio", White, new(0.85f, 0.3f, 0.12f)),
        ("Halvor", White, new(0.12f, 0.42f, 0.66f)),
        ("Trogg", Dark, new(0.95f, 0.74f, 0.15f)),
        ("Fennick", White, new(0.14f, 0.5f, 0.34f)),
        ("Vanto", new(0.95f, 0.82f, 0.4f), new(0.62f, 0.14f, 0.3f)),
    ];

    static AtlasTile Tile(int left, int top, int width, int height) =>
        new AtlasTile(new(Width, Height), left, top, width, height).Shrink(Edge);

    public static PictureTexture All => TextureCache.Get("Printed", static () =>
        {
            var pixels = new byte[Width * Height * 4];
            for (var i = 0; i < Brands.Length; i++)
                PaintBoard(pixels, Boards[i], Brands[i].Make, Brands[i].Ink, Brands[i].Ground, isBanded: i % 2 == 0);
            Paint(pixels, Arrows, PaintArrows(), Red, White);
            for (var i = 0; i < Bars.Length; i++)
                Paint(pixels, Bars[i], PaintBars(i + 1), Red, White);
            Paint(pixels, Checkers, PaintCheckers(), White, Dark);
            Paint(pixels, Stop, PaintStop(), White, Red);
            Paint(pixels, Seats, PaintSeats(), Color.White, new(0.3f, 0.3f, 0.3f));
            return new(Width, Height, pixels) { Name = "Printed", Repeats = false };
        });

    static void PaintBoard(byte[] pixels, AtlasTile tile, string make, Color ink, Color ground, bool isBanded)
    {
        var back = new VectorPicture("Board", 124, 28);
        if (isBanded)
            foreach (var x in (float[])[3f, 10f, 110f, 117f])
                back.Polygon(x, 28f, x + 4f, 28f, x + 8f, 0f, x + 4f, 0f);
        else
            back.Box(0f, 0f, 124f, 2.2f).Box(0f, 25.8f, 124f, 2.2f);
        Paint(pixels, tile, back, ink, ground);
        const int size = 84;
        var sign = Logos.Of(make).ToPicture(size, size, ink, ground);
        for (var i = -1; i <= 1; i++)
            Copy(pixels, sign, tile.Left + tile.Width / 2 + i * 116 - size / 2, tile.Top + (tile.Height - size) / 2);
    }

    static VectorPicture PaintArrows()
    {
        var picture = new VectorPicture("Arrows", 60, 20);
        foreach (var x in (float[])[6f, 24f, 42f])
            picture.Polygon(x, 2f, x + 6f, 2f, x + 13f, 10f, x + 6f, 18f, x, 18f, x + 7f, 10f);
        return picture;
    }

    static VectorPicture PaintBars(int count)
    {
        var picture = new VectorPicture("Bars", 20, 28);
        for (var i = 0; i < count; i++)
            picture.Polygon(2f, 25f - i * 8f, 18f, 21.5f - i * 8f, 18f, 16.5f - i * 8f, 2f, 20f - i * 8f);
        return picture;
    }

    static VectorPicture PaintCheckers()
    {
        var picture = new VectorPicture("Chequers", 20, 2);
        for (var i = 0; i < 20; i++)
            picture.Box(i, i % 2, 1f, 1f);
        return picture;
    }

    static VectorPicture PaintStop()
    {
        const float stroke = 1.7f;
        return new VectorPicture("Stop", 28, 12)
            .ArcLine(stroke, 4f, 3.9f, 2.05f, 180f, 440f)
            .ArcLine(stroke, 4f, 8f, 2.05f, 0f, 260f)
            .Line(stroke, 8.3f, 1.85f, 13.3f, 1.85f)
            .Line(stroke, 10.8f, 1.85f, 10.8f, 10f)
            .Box(14.8f, 1f, 5.4f, 9.9f, 2.2f)
            .BoxHole(16.5f, 2.7f, 2f, 6.5f, 0.9f)
            .Line(stroke, 22.7f, 1.85f, 22.7f, 10f)
            .Box(21.85f, 1f, 5.3f, 5.9f, 2f)
            .BoxHole(23.55f, 2.7f, 1.9f, 2.5f, 0.9f);
    }

    static VectorPicture PaintSeats()
    {
        var picture = new VectorPicture("Seats", 90, 10);
        for (var i = 0; i < 9; i++)
            picture.Box(i * 10f + 0.8f, 0.6f, 8.4f, 8.8f, 1.6f);
        return picture;
    }

    static void Paint(byte[] pixels, AtlasTile tile, VectorPicture picture, Color ink, Color ground) =>
        Copy(pixels, picture.ToPicture(tile.Width, tile.Height, ink, ground), tile.Left, tile.Top, Edge);

    /// <summary>Copies a picture, and extends its outermost pixels into the margin.</summary>
    static void Copy(byte[] pixels, PictureTexture from, int left, int top, int edge = 0)
    {
        for (var y = -edge; y < from.Height + edge; y++)
        for (var x = -edge; x < from.Width + edge; x++)
        {
            var source = (Math.Clamp(y, 0, from.Height - 1) * from.Width + Math.Clamp(x, 0, from.Width - 1)) * 4;
            from.Pixels.AsSpan(source, 4).CopyTo(pixels.AsSpan(((top + y) * Width + left + x) * 4));
        }
    }
}
