using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Letters and vector pictures, painted at exactly the size at which they are shown and kept on a few shared textures. All pixels are white
/// and differ only in opacity. The top left pixels of each page are solid, for areas without a texture.
/// </summary>
sealed class GlyphAtlas
{
    const int PageSize = 1024;
    const int MaxPages = 6;
    const int Gap = 1;
    const int SolidPixels = 4;
    public static readonly Vector2 SolidPoint = new(SolidPixels * 0.5f / PageSize);

    readonly List<PictureTexture> pages = [];
    readonly Dictionary<(long, int, int), AtlasEntry> entries = [];
    byte[] coverage = new byte[4096];
    int x;
    int y;
    int rowHeight;

    public GlyphAtlas() => AddPage();

    public Texture FirstPage => pages[0];

    public bool IsPage(Texture texture) => texture is PictureTexture page && pages.Contains(page);

    /// <summary>Clears the atlas when too many sizes have accumulated. Call it only between frames.</summary>
    public void TidyUp()
    {
        if (pages.Count <= MaxPages)
            return;
        pages.Clear();
        entries.Clear();
        AddPage();
    }

    /// <param name="quarter">Offset of the letter to the right of a whole pixel, in quarters of a pixel.</param>
    public AtlasEntry Letter(Typeface typeface, int glyph, float pixels, int quarter)
    {
        var key = ((long)glyph << 8 | (uint)typeface.Number, (int)(pixels * 4f), quarter);
        if (entries.TryGetValue(key, out var entry))
            return entry;
        var (left, top, width, height) = typeface.BoundsOf(glyph, pixels, quarter * 0.25f);
        if (width <= 0 || height <= 0 || width > PageSize / 2 || height > PageSize / 2)
            return entries[key] = default;
        typeface.Paint(glyph, pixels, quarter * 0.25f, width, height, Coverage(width * height));
        return entries[key] = Add(left, top, width, height);
    }

    public AtlasEntry Picture(VectorPicture picture, int width, int height)
    {
        var key = (~(long)picture.Number, width, height);
        if (entries.TryGetValue(key, out var entry))
            return entry;
        width = Math.Clamp(width, 1, PageSize / 2);
        height = Math.Clamp(height, 1, PageSize / 2);
        picture.Paint(width, height, Coverage(width * height));
        return entries[key] = Add(0, 0, width, height);
    }

    Span<byte> Coverage(int length)
    {
        if (coverage.Length < length)
            coverage = new byte[length * 2];
        coverage.AsSpan(0, length).Clear();
        return coverage.AsSpan(0, length);
    }

    /// <summary>Adds an entry. Entries are packed in rows from top to bottom, each as high as its highest entry.</summary>
    AtlasEntry Add(int left, int top, int width, int height)
    {
        if (x + width + Gap > PageSize)
        {
            x = Gap;
            y += rowHeight + Gap;
            rowHeight = 0;
        }
        if (y + height + Gap > PageSize)
            AddPage();
        var page = pages[^1];
        for (var row = 0; row < height; row++)
        for (var column = 0; column < width; column++)
            page.Pixels[((y + row) * PageSize + x + column) * 4 + 3] = coverage[row * width + column];
        page.Changed();
        var entry = new AtlasEntry(
            page,
            left,
            top,
            width,
            height,
            new Vector2(x, y) / PageSize,
            new Vector2(x + width, y + height) / PageSize
        );
        x += width + Gap;
        rowHeight = Math.Max(rowHeight, height);
        return entry;
    }

    void AddPage()
    {
        var pixels = new byte[PageSize * PageSize * 4];
        for (var i = 0; i < pixels.Length; i += 4)
            pixels[i] = pixels[i + 1] = pixels[i + 2] = 255;
        for (var row = 0; row < SolidPixels; row++)
        for (var column = 0; column < SolidPixels; column++)
            pixels[(row * PageSize + column) * 4 + 3] = 255;
        pages.Add(new(PageSize, PageSize, pixels) { Repeats = false, HasMipmaps = false });
        x = SolidPixels + Gap;
        y = 0;
        rowHeight = SolidPixels;
    }
}

/// <summary>
/// Where an image lies in the atlas, and its bounds relative to the point at which it is drawn, in pixels with y down. An entry without a
/// page is an empty image.
/// </summary>
readonly record struct AtlasEntry(Texture? Page, int Left, int Top, int Width, int Height, Vector2 TextureMin, Vector2 TextureMax);
