using StbTrueTypeSharp;

namespace ZarnEngine;

/// <summary>One weight of the interface's font. Lengths are in ems: times the font size they are canvas units.</summary>
sealed unsafe class Typeface
{
    const int QuickCodes = 0x250; // Latin with all its accents.

    /// <summary>Text that isn't marked bold.</summary>
    public static readonly Typeface Normal = new("Inter-Medium.ttf", 0);
    public static readonly Typeface Bold = new("Inter-Bold.ttf", 1);

    readonly StbTrueType.stbtt_fontinfo font;
    readonly float emScale;
    readonly Glyph[] quick = new Glyph[QuickCodes];
    readonly Dictionary<int, Glyph> others = [];
    readonly Dictionary<int, float> kerning = [];

    Typeface(string file, int number)
    {
        Number = number;
        font = StbTrueType.CreateFont(FontFiles.Read(file), 0);
        emScale = StbTrueType.stbtt_ScaleForMappingEmToPixels(font, 1f);
        int ascent,
            descent,
            gap;
        StbTrueType.stbtt_GetFontVMetrics(font, &ascent, &descent, &gap);
        (Ascent, Descent) = (ascent * emScale, -descent * emScale);
        LineHeight = Ascent + Descent + gap * emScale;
        for (var code = 0; code < QuickCodes; code++)
            quick[code] = Load(code);
        DigitWidth = quick['0'].Advance;
    }

    public int Number { get; }
    public float Ascent { get; }
    public float Descent { get; }
    public float LineHeight { get; }
    public float DigitWidth { get; }

    public Glyph this[int code]
    {
        get
        {
            if (code < QuickCodes)
                return quick[code];
            if (!others.TryGetValue(code, out var glyph))
                others[code] = glyph = Load(code);
            return glyph;
        }
    }

    /// <summary>From any thread.</summary>
    public bool Has(int code) => StbTrueType.stbtt_FindGlyphIndex(font, code) != 0;

    /// <summary>What is added between two neighbours, mostly negative.</summary>
    public float KerningOf(int left, int right)
    {
        var pair = left << 16 | right;
        if (!kerning.TryGetValue(pair, out var width))
            kerning[pair] = width = StbTrueType.stbtt_GetGlyphKernAdvance(font, left, right) * emScale;
        return width;
    }

    /// <summary>Bounds of the painted glyph in pixels about its origin, y down.</summary>
    public (int Left, int Top, int Width, int Height) BoundsOf(int glyph, float pixels, float shiftX)
    {
        int x0,
            y0,
            x1,
            y1;
        StbTrueType.stbtt_GetGlyphBitmapBoxSubpixel(font, glyph, emScale * pixels, emScale * pixels, shiftX, 0f, &x0, &y0, &x1, &y1);
        return (x0, y0, x1 - x0, y1 - y0);
    }

    /// <summary>One byte of coverage a pixel, top row first.</summary>
    public void Paint(int glyph, float pixels, float shiftX, int width, int height, Span<byte> coverage)
    {
        fixed (byte* target = coverage)
            StbTrueType.stbtt_MakeGlyphBitmapSubpixel(
                font,
                target,
                width,
                height,
                width,
                emScale * pixels,
                emScale * pixels,
                shiftX,
                0f,
                glyph
            );
    }

    /// <summary>A letter that the font lacks shows as a question mark.</summary>
    Glyph Load(int code)
    {
        var index = StbTrueType.stbtt_FindGlyphIndex(font, code);
        if (index == 0 && code > ' ')
            index = StbTrueType.stbtt_FindGlyphIndex(font, '?');
        int advance,
            bearing;
        StbTrueType.stbtt_GetGlyphHMetrics(font, index, &advance, &bearing);
        return new((ushort)index, advance * emScale);
    }
}

readonly record struct Glyph(ushort Index, float Advance);
