namespace ZarnWorld;

/// <summary>
/// Texture atlas of shops: the goods behind their windows, on a dark sill in warm light, and the signs over their doors. They make a street
/// corner recognizable in any language.
/// </summary>
static partial class ShopTexture
{
    const int Size = 1024;
    const int Across = Size / 4;
    const int Down = 182;
    const int SignSize = 128;
    const int Signs = 3 * Down;

    /// <summary>Width of a window, in drawing units of 25 mm.</summary>
    const int Width = 124;

    /// <summary>Height of a window, in drawing units of 25 mm.</summary>
    const int Height = 88;

    /// <summary>Width and height of a sign, in drawing units.</summary>
    const int SignWidth = 24;

    const float Sill = 78f;

    static readonly Color Dark = new(0.09f, 0.08f, 0.09f);
    static readonly Color Wood = new(0.33f, 0.2f, 0.12f);
    static readonly Color Pine = new(0.62f, 0.43f, 0.25f);
    static readonly Color Red = new(0.8f, 0.16f, 0.14f);
    static readonly Color Blue = new(0.13f, 0.36f, 0.62f);
    static readonly Color Green = new(0.15f, 0.46f, 0.33f);
    static readonly Color Yellow = new(0.95f, 0.72f, 0.2f);
    static readonly Color White = new(0.93f, 0.9f, 0.84f);
    static readonly Color Skin = new(0.72f, 0.58f, 0.46f);
    static readonly Color Steel = new(0.66f, 0.68f, 0.7f);
    static readonly Color Crust = new(0.74f, 0.46f, 0.2f);
    static readonly Color Pink = new(0.9f, 0.5f, 0.6f);
    static readonly Color Violet = new(0.45f, 0.3f, 0.55f);

    readonly record struct Look(Color Paint, Color Wall, Action<Window> Goods, Action<VectorPicture> Sign);

    /// <summary>Colors, goods, and sign of each trade, in the order of <see cref="ShopTrade"/>.</summary>
    static readonly Look[] Looks =
    [
        new(new(0.66f, 0.15f, 0.2f), new(0.52f, 0.4f, 0.33f), Clothes, DressSign),
        new(new(0.13f, 0.38f, 0.36f), new(0.46f, 0.48f, 0.45f), Bicycles, BicycleSign),
        new(new(0.16f, 0.3f, 0.48f), new(0.5f, 0.38f, 0.26f), Books, BookSign),
        new(new(0.82f, 0.54f, 0.14f), new(0.4f, 0.3f, 0.24f), Lamps, LampSign),
        new(new(0.32f, 0.2f, 0.14f), new(0.62f, 0.46f, 0.3f), Cafe, CupSign),
        new(new(0.76f, 0.42f, 0.16f), new(0.74f, 0.62f, 0.42f), Bakery, LoafSign),
        new(new(0.24f, 0.44f, 0.22f), new(0.54f, 0.62f, 0.48f), Flowers, TulipSign),
        new(new(0.12f, 0.2f, 0.34f), new(0.5f, 0.54f, 0.58f), Bank, CoinSign),
        new(new(0.2f, 0.46f, 0.62f), new(0.66f, 0.72f, 0.72f), Barber, ScissorsSign),
        new(new(0.1f, 0.5f, 0.32f), new(0.74f, 0.77f, 0.7f), Pharmacy, CrossSign),
        new(new(0.86f, 0.34f, 0.2f), new(0.76f, 0.64f, 0.36f), Toys, BearSign),
        new(new(0.4f, 0.2f, 0.38f), new(0.42f, 0.24f, 0.22f), Music, NoteSign),
    ];

    public static int Trades => Looks.Length;

    /// <summary>Color of the shop's signs and awnings.</summary>
    public static Color PaintOf(ShopTrade trade) => Looks[(int)trade].Paint;

    public static AtlasTile WindowOf(ShopTrade trade) =>
        new AtlasTile(new(Size, Size), (int)trade % 4 * Across, (int)trade / 4 * Down, Across, Down).Shrink(3);

    public static AtlasTile SignOf(ShopTrade trade) =>
        new AtlasTile(new(Size, Size), (int)trade % 8 * SignSize, Signs + (int)trade / 8 * SignSize, SignSize, SignSize).Shrink(2);

    public static PictureTexture All => TextureCache.Get("Shops", static () =>
        {
            var pixels = new byte[Size * Size * 4];
            foreach (var (i, look) in Looks.Index())
            {
                var window = new Window(pixels, i % 4 * Across, i / 4 * Down, Across, Down, Width, Height);
                window.Add(look.Wall, static p => p.Box(0f, 0f, Width, Height));
                window.Add(look.Wall * 0.72f, static p => p.Box(0f, 0f, Width, 12f));
                look.Goods(window);
                window.Add(Dark, static p => p.Box(0f, Sill, Width, Height - Sill));

                var sign = new Window(pixels, i % 8 * SignSize, Signs + i / 8 * SignSize, SignSize, SignSize, SignWidth, SignWidth);
                sign.Add(White, static p => p.Box(0f, 0f, SignWidth, SignWidth));
                sign.Add(look.Paint, static p => p.Box(1f, 1f, SignWidth - 2f, SignWidth - 2f));
                sign.Add(White, look.Sign);
            }
            return new(Size, Size, pixels) { Name = "Shops", Repeats = false };
        });

    /// <summary>A part of the atlas that is painted with shapes of one color each, from back to front.</summary>
    sealed class Window(byte[] pixels, int left, int top, int across, int down, int width, int height)
    {
        public void Add(Color color, Action<VectorPicture> draw)
        {
            var shape = new VectorPicture("Goods", width, height);
            draw(shape);
            var covers = shape.ToPicture(across, down, Color.White, Color.Black).Pixels;
            var ink = color.ToBytes();
            for (var y = 0; y < down; y++)
            for (var x = 0; x < across; x++)
            {
                var (share, at) = (covers[(y * across + x) * 4] / 255f, ((top + y) * Size + left + x) * 4);
                if (share == 0f)
                    continue;
                for (var channel = 0; channel < 3; channel++)
                    pixels[at + channel] = (byte)float.Lerp(pixels[at + channel], ink >> channel * 8 & 255, share);
                pixels[at + 3] = 255;
            }
        }
    }
}
