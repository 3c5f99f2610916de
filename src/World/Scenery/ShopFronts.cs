using System.Numerics;

namespace ZarnWorld;

/// <summary>Windows, name boards and hanging signs of shops, for any building. They face −z.</summary>
static class ShopFronts
{
    /// <summary>Approximate width of a window including its frame, in meters.</summary>
    const float UsualWidth = 3.3f;

    /// <summary>Usual difference between the trade numbers of neighboring shops.</summary>
    public const int TradeStep = 5;

    static readonly Color Letters = new(0.93f, 0.91f, 0.86f);
    static readonly Color Iron = new(0.16f, 0.17f, 0.19f);

    public static ShopTrade TradeOf(int number) => (ShopTrade)(number % ShopTexture.Trades);

    /// <summary>Adds the windows of one shop. Every other one is mirrored, so that neighbors look different.</summary>
    public static void Windows(MeshBuilder builder, ShopTrade trade, float left, float right, float low, float high, float z)
    {
        const float frame = 0.12f;
        var count = Math.Max((int)MathF.Round((right - left) / UsualWidth), 1);
        var (width, tile) = ((right - left) / count, ShopTexture.WindowOf(trade));
        builder.Slot("Shop window").Color = Color.White;
        for (var i = 0; i < count; i++)
        {
            var (from, to) = (left + i * width + frame, left + (i + 1) * width - frame);
            builder.Panel(i % 2 == 0 ? tile : tile.Mirrored, new(from, low, z), new(from, high, z), new(to, high, z), new(to, low, z));
        }
    }

    /// <summary>Adds a window that faces along the x axis.</summary>
    /// <param name="toward">1 to face x, −1 to face −x.</param>
    public static void SideWindow(MeshBuilder builder, ShopTrade trade, Vector3 center, float toward, float width, float height)
    {
        builder.Slot("Shop window").Color = Color.White;
        SidePanel(builder, ShopTexture.WindowOf(trade), center, toward, width, height);
    }

    /// <summary>Adds several shops side by side to the ground floor of a large building, each below its name.</summary>
    /// <param name="high">Upper edge of the name boards.</param>
    /// <param name="tradeStep">Difference between the trade numbers of neighboring shops.</param>
    public static void Row(
        MeshBuilder builder,
        float halfWidth,
        float low,
        float high,
        float z,
        int shops,
        int first,
        int tradeStep = TradeStep
    )
    {
        const float board = 0.75f;
        const float pillar = 0.3f;
        var width = 2f * halfWidth / shops;
        for (var i = 0; i < shops; i++)
        {
            var (trade, left, right) = (
                TradeOf(first + i * tradeStep),
                -halfWidth + i * width + pillar,
                -halfWidth + (i + 1) * width - pillar
            );
            Windows(builder, trade, left, right, low, high - board, z);
            Name(builder, trade, (left + right) / 2f, high - board / 2f, z, right - left, board, first + i);
        }
    }

    /// <summary>Adds a board in the trade's color, with its sign and a row of bars that look like letters from afar.</summary>
    public static void Name(MeshBuilder builder, ShopTrade trade, float middle, float up, float z, float width, float height, int word)
    {
        const int letters = 4;
        var paint = ShopTexture.PaintOf(trade);
        builder.Slot("Paint").Color = paint;
        builder.Front(new(middle, up, z - 0.03f), width, height);
        builder.Color = Letters;
        var at = middle - width * 0.2f;
        for (var i = 0; i < letters; i++)
        {
            var letter = width * (0.07f + (word + i) * 5 % 4 * 0.022f);
            builder.Front(new(at + letter / 2f, up, z - 0.06f), letter, height * (i == 0 ? 0.56f : 0.38f));
            at += letter + width * 0.03f;
        }
        var (right, half, before) = (middle - width * 0.24f, height * 0.44f, z - 0.06f);
        var (left, low, high) = (right - 2f * half, up - half, up + half);
        builder.Slot("Shop window").Color = Color.White;
        builder.Panel(
            ShopTexture.SignOf(trade),
            new(left, low, before),
            new(left, high, before),
            new(right, high, before),
            new(right, low, before)
        );
    }

    /// <summary>Adds a sign that hangs out over the sidewalk and can be read from both directions.</summary>
    /// <param name="wall">Position of the front along z.</param>
    public static void HangSign(MeshBuilder builder, ShopTrade trade, float at, float up, float wall, float size = 1f)
    {
        const float gap = 0.16f;
        var reach = gap + size / 2f;
        builder.Slot("Paint").Color = Iron;
        builder.Front(new(at, up + size / 2f + 0.05f, wall - reach), 0.08f, 0.1f);
        builder.Slot("Shop window").Color = Color.White;
        foreach (var side in (float[])[-1f, 1f])
            SidePanel(builder, ShopTexture.SignOf(trade), new(at + side * 0.04f, up, wall - reach), side, size, size);
    }

    static void SidePanel(MeshBuilder builder, AtlasTile tile, Vector3 center, float toward, float width, float height)
    {
        var (along, up) = (new Vector3(0f, 0f, toward * width / 2f), new Vector3(0f, height / 2f, 0f));
        builder.Panel(tile, center - along - up, center - along + up, center + along + up, center + along - up);
    }
}
