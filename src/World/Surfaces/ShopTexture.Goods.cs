namespace ZarnWorld;

/// <remarks>Goods in the shop windows: a few large shapes each, because players drive past them.</remarks>
static partial class ShopTexture
{
    static void Clothes(Window window)
    {
        foreach (var (x, dress, isSkirt) in ((float, Color, bool)[])[(24f, Red, true), (60f, Blue, false), (98f, Yellow, true)])
        {
            window.Add(Dark, p => p.Line(1.6f, x, 50f, x, Sill).Box(x - 6f, Sill - 2f, 12f, 2f));
            window.Add(Skin, p => p.Disc(x, 17f, 5f).Box(x - 1.6f, 20f, 3.2f, 6f));
            window.Add(dress, p =>
            {
                p.Polygon(x - 9f, 27f, x + 9f, 27f, x + 6f, 45f, x - 6f, 45f);
                if (isSkirt)
                    p.Polygon(x - 6f, 44f, x + 6f, 44f, x + 12f, 68f, x - 12f, 68f);
            });
            if (!isSkirt)
                window.Add(Dark * 2f, p => p.Box(x - 6f, 45f, 5.4f, 31f).Box(x + 0.6f, 45f, 5.4f, 31f));
        }
    }

    static void Bicycles(Window window)
    {
        foreach (var (x, paint) in ((float, Color)[])[(12f, Red), (70f, Green)])
        {
            window.Add(Dark, p =>
                p.Ring(x + 8f, 64f, 13f, 1.8f)
                    .Ring(x + 38f, 64f, 13f, 1.8f)
                    .Line(2f, x + 14f, 36f, x + 22f, 36f)
                    .Line(1.8f, x + 31f, 33f, x + 37f, 31f)
            );
            window.Add(paint, p =>
                p.Line(2.4f, x + 8f, 64f, x + 18f, 42f, x + 33f, 42f, x + 23f, 64f, x + 8f, 64f)
                    .Line(2.4f, x + 23f, 64f, x + 18f, 37f)
                    .Line(2.4f, x + 38f, 64f, x + 32f, 34f)
            );
        }
    }

    static void Books(Window window)
    {
        Color[] backs = [Red, Blue, White, Green, Yellow, Dark * 2f];
        var random = new Random(4);
        foreach (var shelf in (float[])[30f, 54f, Sill])
        {
            window.Add(Wood, p => p.Box(4f, shelf - 2f, 116f, 2.4f));
            for (var x = 7f; x < 112f; )
            {
                var (left, width, height) = (x, 3f + random.NextSingle() * 5f, 11f + random.NextSingle() * 7f);
                if (random.Next(7) > 0)
                    window.Add(backs[random.Next(backs.Length)], p => p.Box(left, shelf - 2f - height, width, height));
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

    /// <summary>Lamps above a counter with a coffee machine and two cups, and somebody behind it.</summary>
    static void Cafe(Window window)
    {
        foreach (var x in (float[])[24f, 62f, 100f])
        {
            window.Add(Dark, p => p.Line(0.8f, x, 0f, x, 18f));
            window.Add(Yellow, p => p.Polygon(x - 3f, 16f, x + 3f, 16f, x + 8f, 24f, x - 8f, 24f));
        }
        window.Add(Blue, static p => p.Box(14f, 47f, 16f, 24f, 5f));
        window.Add(Skin, static p => p.Disc(22f, 38f, 6f).Box(20f, 42f, 4f, 7f));
        window.Add(Dark, static p => p.Box(16f, 31f, 12f, 5f, 2.4f));
        window.Add(Wood, static p => p.Box(0f, 58f, Width, 22f));
        window.Add(Pine, static p => p.Box(0f, 56f, Width, 4f));
        window.Add(Steel, static p => p.Box(74f, 34f, 34f, 22f, 3f));
        window.Add(Dark, static p => p.Box(78f, 44f, 26f, 3f).Box(82f, 47f, 4f, 4f).Box(96f, 47f, 4f, 4f));
        foreach (var x in (float[])[38f, 54f])
            window.Add(White, p => p.Box(x, 48f, 9f, 8f, 2f).Ring(x + 10f, 51f, 3f, 1.2f));
    }

    /// <summary>Loaves on two shelves, baguettes in a basket, and cakes.</summary>
    static void Bakery(Window window)
    {
        foreach (var shelf in (float[])[34f, 58f])
        {
            window.Add(Pine, p => p.Box(4f, shelf, 78f, 3f));
            for (var i = 0; i < 4; i++)
            {
                var x = 7f + i * 19f;
                window.Add(Crust * (i % 2 == 0 ? 1f : 0.78f), p => p.Box(x, shelf - 10f, 16f, 10f, 4.6f));
                foreach (var cut in (float[])[x + 4f, x + 9f])
                    window.Add(White * 0.9f, p => p.Line(1.1f, cut, shelf - 8f, cut + 2f, shelf - 4f));
            }
        }
        for (var i = 0; i < 5; i++)
        {
            var x = 91f + i * 6f;
            window.Add(Crust * (0.85f + 0.08f * (i % 3)), p => p.Line(5f, x, 26f + x % 5f, 94f + i * 4f, 66f));
        }
        window.Add(Wood * 1.3f, static p => p.Polygon(86f, 54f, 120f, 54f, 116f, Sill, 90f, Sill));
        foreach (var x in (float[])[14f, 36f, 58f])
        {
            window.Add(White, p => p.Box(x - 8f, 72f, 18f, 3f).Box(x, 74f, 2f, 4f));
            window.Add(Pink, p => p.Box(x - 6f, 65f, 14f, 7f, 1.6f));
        }
    }

    static void Flowers(Window window)
    {
        Color[] blossoms = [Red, Yellow, Pink, White, Violet];
        for (var bucket = 0; bucket < 5; bucket++)
        {
            var (x, foot) = (14f + bucket * 24f, bucket % 2 == 0 ? Sill : Sill - 6f);
            window.Add(Green, p =>
            {
                for (var stem = -2; stem <= 2; stem++)
                    p.Line(1.4f, x, foot - 10f, x + stem * 4.6f, foot - 34f + MathF.Abs(stem) * 3f);
            });
            window.Add(blossoms[bucket], p =>
            {
                for (var stem = -2; stem <= 2; stem++)
                    p.Disc(x + stem * 4.8f, foot - 36f + MathF.Abs(stem) * 3f, 4.2f);
                p.Disc(x - 5f, foot - 26f, 3.6f).Disc(x + 5f, foot - 25f, 3.6f);
            });
            window.Add(Steel * 0.8f, p => p.Polygon(x - 8f, foot - 16f, x + 8f, foot - 16f, x + 6f, foot, x - 6f, foot));
        }
    }

    /// <summary>A poster with a rising bar chart, and a clerk behind the counter.</summary>
    static void Bank(Window window)
    {
        window.Add(White, static p => p.Box(10f, 18f, 46f, 52f));
        window.Add(Blue, static p => p.Box(16f, 52f, 7f, 12f).Box(26f, 44f, 7f, 20f).Box(36f, 34f, 7f, 30f).Box(46f, 25f, 6f, 39f));
        window.Add(Wood, static p => p.Box(66f, 54f, 52f, 24f));
        window.Add(Steel, static p => p.Box(64f, 51f, 56f, 4f));
        window.Add(Dark * 2.4f, static p => p.Box(84f, 34f, 18f, 17f, 5f));
        window.Add(Skin, static p => p.Disc(93f, 25f, 6f).Box(91f, 29f, 4f, 7f));
        window.Add(Yellow, static p => p.Disc(112f, 22f, 8f));
    }

    static void Barber(Window window)
    {
        foreach (var (x, chair) in ((float, Color)[])[(34f, Red), (84f, Red * 0.85f)])
        {
            window.Add(Wood, p => p.Box(x - 13f, 14f, 26f, 34f, 3f));
            window.Add(new(0.8f, 0.87f, 0.9f), p => p.Box(x - 11f, 16f, 22f, 30f, 2f));
            window.Add(chair, p => p.Box(x - 10f, 38f, 20f, 22f, 4f).Box(x - 13f, 56f, 26f, 8f, 3f));
            window.Add(Steel, p => p.Box(x - 2f, 64f, 4f, 12f).Box(x - 9f, 74f, 18f, 4f));
        }
        // Barber's pole
        window.Add(White, static p => p.Box(108f, 16f, 10f, 54f, 3f));
        for (var stripe = 0; stripe < 4; stripe++)
        {
            var top = 18f + stripe * 12f;
            window.Add(stripe % 2 == 0 ? Red : Blue, p => p.Polygon(108f, top + 6f, 118f, top, 118f, top + 6f, 108f, top + 12f));
        }
    }

    static void Pharmacy(Window window)
    {
        window.Add(Green * 1.15f, static p => p.Box(52f, 16f, 14f, 40f).Box(39f, 29f, 40f, 14f));
        Color[] bottles = [Wood * 1.5f, Blue, White, Green, Crust];
        foreach (var (left, shelf) in ((float, float)[])[(4f, 40f), (4f, 64f), (86f, 40f), (86f, 64f)])
        {
            window.Add(Steel, p => p.Box(left, shelf, 34f, 2f));
            for (var i = 0; i < 4; i++)
            {
                var (x, height) = (left + 2f + i * 8f, 9f + (i * 3 + (int)shelf) % 4 * 2f);
                window.Add(bottles[(i + (int)shelf + (int)left) % bottles.Length], p => p.Box(x, shelf - height, 6f, height, 1f));
            }
        }
    }

    static void Toys(Window window)
    {
        window.Add(Crust * 0.85f, static p =>
            p.Disc(30f, 58f, 15f).Disc(30f, 36f, 11f).Disc(21f, 27f, 4.6f).Disc(39f, 27f, 4.6f).Disc(17f, 70f, 6f).Disc(43f, 70f, 6f)
        );
        window.Add(White, static p => p.Disc(30f, 40f, 4.6f).Disc(30f, 60f, 8f));
        window.Add(Dark, static p => p.Disc(26f, 34f, 1.4f).Disc(34f, 34f, 1.4f).Disc(30f, 38f, 1.6f));
        window.Add(Red, static p => p.Disc(64f, 66f, 11f));
        window.Add(White, static p => p.Box(53f, 63.4f, 22f, 4.6f));
        foreach (var (x, y, color) in ((float, float, Color)[])[(84f, 64f, Blue), (99f, 64f, Yellow), (91f, 50f, Green), (108f, 50f, Red)])
            window.Add(color, p => p.Box(x, y, 13f, 13f, 1f));
        window.Add(Violet, static p => p.Polygon(78f, 12f, 92f, 24f, 78f, 40f, 66f, 24f));
        window.Add(Yellow, static p => p.Line(1.2f, 78f, 40f, 74f, 46f, 80f, 50f, 76f, 55f));
    }

    static void Music(Window window)
    {
        foreach (var (x, body) in ((float, Color)[])[(22f, Crust), (56f, Red), (102f, Yellow)])
        {
            window.Add(Wood * 1.3f, p => p.Box(x - 1.8f, 13f, 3.6f, 34f).Box(x - 3.4f, 10f, 6.8f, 6f, 1f));
            window.Add(body, p => p.Disc(x, 63f, 12f).Disc(x, 48f, 8.6f));
            window.Add(Dark, p => p.Disc(x, 54f, 3.4f).Box(x - 4f, 66f, 8f, 2f));
        }
        window.Add(White, static p => p.Box(69f, 62f, 20f, 14f));
        window.Add(Blue, static p => p.Box(69f, 64f, 20f, 10f));
        window.Add(Yellow, static p => p.Box(70f, 46f, 18f, 2f, 1f).Box(78f, 46f, 1.6f, 17f));
    }
}
