namespace ZarnWorld;

/// <summary>What shops show behind their glass: clothes, bicycles, books and lamps, each on a dark sill in warm light.</summary>
static class ShopPicture
{
    const int Size = 512, Across = Size / 2, Down = 182;
    /// <summary>The pictures' own measure: as wide and high as a window is in units of 25 mm.</summary>
    const int Width = 124, Height = 88;
    const float Sill = 78f;

    static readonly Color Wall = new(0.5f, 0.4f, 0.29f), Dark = new(0.09f, 0.08f, 0.09f), Wood = new(0.33f, 0.2f, 0.12f),
        Red = new(0.8f, 0.16f, 0.14f), Blue = new(0.13f, 0.36f, 0.62f), Green = new(0.15f, 0.46f, 0.33f), Yellow = new(0.95f, 0.72f, 0.2f),
        White = new(0.93f, 0.9f, 0.84f), Skin = new(0.72f, 0.58f, 0.46f);

    /// <summary>By what the shop sells.</summary>
    public static readonly PictureTile[] Windows =
        [.. Enumerable.Range(0, 4).Select(i => new PictureTile(new(Size, Size), i % 2 * Across, i / 2 * Down, Across, Down).Within(3))];

    public static PictureTexture All => PaintedPictures.Get("Shops", static () =>
    {
        var pixels = new byte[Size * Size * 4];
        Action<Window>[] goods = [Clothes, Bicycles, Books, Lamps];
        for (var i = 0; i < goods.Length; i++)
        {
            var window = new Window(pixels, i % 2 * Across, i / 2 * Down);
            window.Add(Wall, static p => p.Box(0f, 0f, Width, Height));
            window.Add(Wall * 0.72f, static p => p.Box(0f, 0f, Width, 16f));
            goods[i](window);
            window.Add(Dark, static p => p.Box(0f, Sill, Width, Height - Sill));
        }
        return new(Size, Size, pixels) { Name = "Shops", Repeats = false };
    });

    static void Clothes(Window window)
    {
        foreach (var (x, dress, isSkirt) in ((float, Color, bool)[])[(24f, Red, true), (60f, Blue, false), (98f, Yellow, true)])
        {
            window.Add(Dark, p => p.Line(1.6f, x, 50f, x, Sill).Box(x - 6f, Sill - 2f, 12f, 2f));
            window.Add(Skin, p => p.Disc(x, 17f, 5f).Box(x - 1.6f, 20f, 3.2f, 6f));
            window.Add(dress, p =>
            {
                p.Polygon(x - 9f, 27f, x + 9f, 27f, x + 6f, 45f, x - 6f, 45f);
                if (isSkirt) p.Polygon(x - 6f, 44f, x + 6f, 44f, x + 12f, 68f, x - 12f, 68f);
            });
            if (!isSkirt) window.Add(Dark * 2f, p => p.Box(x - 6f, 45f, 5.4f, 31f).Box(x + 0.6f, 45f, 5.4f, 31f));
        }
    }

    static void Bicycles(Window window)
    {
        foreach (var (x, paint) in ((float, Color)[])[(12f, Red), (70f, Green)])
        {
            window.Add(Dark, p => p.Ring(x + 8f, 64f, 13f, 1.8f).Ring(x + 38f, 64f, 13f, 1.8f).Line(2f, x + 14f, 36f, x + 22f, 36f)
                .Line(1.8f, x + 31f, 33f, x + 37f, 31f));
            window.Add(paint, p => p.Line(2.4f, x + 8f, 64f, x + 18f, 42f, x + 33f, 42f, x + 23f, 64f, x + 8f, 64f)
                .Line(2.4f, x + 23f, 64f, x + 18f, 37f).Line(2.4f, x + 38f, 64f, x + 32f, 34f));
        }
    }

    static void Books(Window window)
    {
        Color[] backs = [Red, Blue, White, Green, Yellow, Dark * 2f];
        var random = new Random(4);
        foreach (var shelf in (float[])[30f, 54f, Sill])
        {
            window.Add(Wood, p => p.Box(4f, shelf - 2f, 116f, 2.4f));
            for (var x = 7f; x < 112f;)
            {
                var (left, width, height) = (x, 3f + random.NextSingle() * 5f, 11f + random.NextSingle() * 7f);
                if (random.Next(7) > 0) window.Add(backs[random.Next(backs.Length)], p => p.Box(left, shelf - 2f - height, width, height));
                x += width + 0.6f;
            }
        }
    }

    static void Lamps(Window window)
    {
        foreach (var (x, top, shade) in ((float, float, Color)[])[(16f, 26f, Yellow), (62f, 48f, White), (108f, 22f, Red)])
        {
            window.Add(Dark, p => p.Line(1.6f, x, top, x, Sill).Box(x - 6f, Sill - 2.4f, 12f, 2.4f));
            window.Add(shade, p => p.Polygon(x - 5f, top - 8f, x + 5f, top - 8f, x + 10f, top + 6f, x - 10f, top + 6f));
        }
        window.Add(Green, static p => p.Box(26f, 44f, 24f, 24f, 5f).Box(22f, 56f, 32f, 16f, 4f));
        window.Add(Wood, static p => p.Box(72f, 60f, 28f, 3f).Line(2.2f, 75f, 62f, 75f, Sill).Line(2.2f, 97f, 62f, 97f, Sill));
    }

    /// <summary>Takes shapes of one colour each, the nearest last.</summary>
    sealed class Window(byte[] pixels, int left, int top)
    {
        public void Add(Color color, Action<VectorPicture> draw)
        {
            var shape = new VectorPicture("Goods", Width, Height);
            draw(shape);
            var covers = shape.ToPicture(Across, Down, Color.White, Color.Black).Pixels;
            var ink = color.ToBytes();
            for (var y = 0; y < Down; y++)
                for (var x = 0; x < Across; x++)
                {
                    var (share, at) = (covers[(y * Across + x) * 4] / 255f, ((top + y) * Size + left + x) * 4);
                    for (var channel = 0; channel < 3; channel++)
                        pixels[at + channel] = (byte)float.Lerp(pixels[at + channel], ink >> channel * 8 & 255, share);
                    pixels[at + 3] = 255;
                }
        }
    }
}
