namespace ZarnWorld;

/// <summary>
/// A wall of four by four windows that tiles seamlessly. The panes are cut out to show the glass behind them, which glows at night. Some
/// blinds are down, and some rooms are dark.
/// </summary>
static class FacadeTextures
{
    const int Size = 512;

    /// <summary>Windows in each direction.</summary>
    public const int WindowsPerSide = 4;

    /// <summary>Shade of the dark glass that is painted into unlit windows.</summary>
    const float Unlit = 0.4f;

    public static PictureTexture House => TextureCache.Get("Facade", static () => Make("Facade", 0.22f, 0.24f));

    /// <summary>A facade with wide windows that are still visible from far away.</summary>
    public static PictureTexture Tower => TextureCache.Get("High facade", static () => Make("High facade", 0.4f, 0.16f));

    /// <summary>Light behind the panes, one color for each window: a bare lamp, a shaded lamp, or a screen.</summary>
    public static PictureTexture Rooms => TextureCache.Get("Rooms", static () =>
        {
            const int size = 64;
            Color[] tones = [new(1f, 0.9f, 0.72f), new(0.9f, 0.6f, 0.34f), new(0.52f, 0.64f, 0.8f)];
            var pixels = new byte[size * size * 4];
            for (var y = 0; y < size; y++)
            for (var x = 0; x < size; x++)
            {
                var (column, row) = (x * WindowsPerSide / size, y * WindowsPerSide / size);
                BitConverter.TryWriteBytes(
                    pixels.AsSpan((y * size + x) * 4),
                    tones[(column * 2 + row * 3 + column * row) % 7 % 3].ToBytes()
                );
            }
            return new(size, size, pixels) { Name = "Rooms" };
        });

    static PictureTexture Make(string name, float halfWidth, float top)
    {
        var pixels = new byte[Size * Size * 4];
        for (var y = 0; y < Size; y++)
        for (var x = 0; x < Size; x++)
        {
            var shade = ShadeAt((x + 0.5f) * WindowsPerSide / Size, (y + 0.5f) * WindowsPerSide / Size, halfWidth, top);
            var value = (byte)(Math.Clamp(shade ?? 0.75f, 0f, 1f) * 255f);
            var at = (y * Size + x) * 4;
            pixels[at] = value;
            pixels[at + 1] = value;
            pixels[at + 2] = value;
            pixels[at + 3] = shade is null ? (byte)0 : (byte)255;
        }
        return new PictureTexture(Size, Size, pixels) { Name = name };
    }

    /// <summary>
    /// Shade of the wall, or null where the glass shows through. Each window is one unit wide and high, and y points down.
    /// </summary>
    static float? ShadeAt(float x, float y, float halfWidth, float top)
    {
        const float bottom = 0.7f;
        const float frame = 0.025f;
        var (column, row) = ((int)x, (int)y);
        var (aside, down) = (MathF.Abs(x - column - 0.5f), y - row);
        var plaster = 0.9f + Noise.Layers(x * 6f, y * 6f, 3, 6 * WindowsPerSide, 70) * 0.07f;
        if (aside < halfWidth && down > top && down < bottom)
        {
            if (aside > halfWidth - frame || aside < frame / 2f || down < top + frame || down > bottom - frame)
                return 1f;
            var room = (column * 5 + row * 7 + column * row) % 11;
            if (room is 3 or 6 or 9 or 10)
                return Unlit + 0.1f * (down - top);
            // Some blinds are partly down, and some rooms have curtains.
            var blind = room switch
            {
                0 => 0.34f,
                4 => 0.12f,
                _ => 0f,
            };
            if (room == 7 && aside > halfWidth * 0.62f)
                return 0.78f + 0.08f * MathF.Sin(x * 90f);
            return down < top + frame + blind ? 0.72f + 0.1f * MathF.Sin(down * 260f) : null;
        }
        // A sill with its shadow, and a lighter rim around the window.
        if (aside < halfWidth + 0.05f && down >= bottom && down < bottom + 0.035f)
            return 1f;
        if (aside < halfWidth + 0.04f && down >= bottom && down < bottom + 0.07f)
            return 0.68f;
        return aside < halfWidth + 0.045f && down > top - 0.045f && down < bottom ? 0.98f : plaster;
    }
}
