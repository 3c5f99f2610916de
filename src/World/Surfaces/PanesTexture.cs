namespace ZarnWorld;

/// <summary>A tall factory window: small panes between iron bars. Some are dark with soot, and the light comes from above.</summary>
static class PanesTexture
{
    const int Size = 128;
    const int Columns = 4;
    const int Rows = 5;
    const float Bar = 0.07f;
    const float Soot = 0.42f;

    public static PictureTexture All => TextureCache.Get("Panes", static () =>
        {
            var pixels = new byte[Size * Size * 4];
            for (var y = 0; y < Size; y++)
            for (var x = 0; x < Size; x++)
            {
                var value = (byte)(255f * LightAt((x + 0.5f) * Columns / Size, (y + 0.5f) * Rows / Size));
                var at = (y * Size + x) * 4;
                pixels[at] = value;
                pixels[at + 1] = value;
                pixels[at + 2] = value;
                pixels[at + 3] = 255;
            }
            return new(Size, Size, pixels) { Name = "Panes" };
        });

    /// <summary>Brightness of a point. Each pane is one unit wide and high, and y points down.</summary>
    static float LightAt(float x, float y)
    {
        var (column, row) = ((int)x, (int)y);
        if (MathF.Min(MathF.Min(x - column, column + 1 - x), MathF.Min(y - row, row + 1 - y)) < Bar)
            return 0.16f;
        var pane = (column * 5 + row * 7 + column * row * 3) % 11;
        return (pane is 2 or 7 ? Soot : 0.84f + 0.016f * pane) * (1f - 0.32f * y / Rows);
    }
}
