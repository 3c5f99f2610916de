using StbTrueTypeSharp;

namespace ZarnEngine;

/// <summary>One weight of the interface's font. Lengths are in ems; multiply them by the font size to get canvas units.</summary>
sealed unsafe class Typeface
{
    const int LatinCodes = 0x250; // Latin, including letters with accents.

    public static readonly Typeface Normal = new("Inter-Medium.ttf", 0);
    public static readonly Typeface Bold = new("Inter-Bold.ttf", 1);

    readonly StbTrueType.stbtt_fontinfo font;
    readonly float emScale;
    readonly Glyph[] latin = new Glyph[LatinCodes];
    readonly Dictionary<int, Glyph> otherGlyphs = [];
    readonly Dictionary<int, float> kerning = [];

    Typeface(string file, int number)
    {
        Number = number;
        font = StbTrueType.CreateFont(FontFiles.Read(file), 0);
        emScale = StbTrueType.stbtt_ScaleForMappingEmToPixels(font, 1f);
        int ascent;
        int descent;
        int gap;
        StbTrueType.stbtt_GetFontVMetrics(font, &ascent, &descent, &gap);
        Ascent = ascent * emScale;
        Descent = -descent * emScale;
        LineHeight = Ascent + Descent + gap * emScale;
        for (var code = 0; code < LatinCodes; code++)
            latin[code] = Load(code);
        DigitWidth = latin['0'].Advance;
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
            if (code < LatinCodes)
                return latin[code];
            if (!otherGlyphs.TryGetValue(code, out var glyph))
                otherGlyphs[code] = glyph = Load(code);
            return glyph;
        }
    }

    /// <summary>Returns whether the font has this character. Can be called from any thread.</summary>
    public bool Has(int code) => StbTrueType.stbtt_FindGlyphIndex(font, code) != 0;

    /// <summary>Returns the space to add between two adjacent glyphs, mostly negative.</summary>
    public float KerningOf(int left, int right)
    {
        var pair = left << 16 | right;
        if (!kerning.TryGetValue(pair, out var width))
            kerning[pair] = width = StbTrueType.stbtt_GetGlyphKernAdvance(font, left, right) * emScale;
        return width;
    }

    /// <summary>Returns the bounds of the painted glyph relative to its origin, in pixels with y down.</summary>
    public (int Left, int Top, int Width, int Height) BoundsOf(int glyph, float pixels, float shiftX)
    {
        int x0;
        int y0;
        int x1;
        int y1;
        StbTrueType.stbtt_GetGlyphBitmapBoxSubpixel(font, glyph, emScale * pixels, emScale * pixels, shiftX, 0f, &x0, &y0, &x1, &y1);
        return (x0, y0, x1 - x0, y1 - y0);
    }

    /// <summary>Paints a glyph with one byte of coverage per pixel, top row first.</summary>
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

    /// <summary>Loads a character's glyph. Characters that the font lacks appear as question marks.</summary>
    Glyph Load(int code)
    {
        var index = StbTrueType.stbtt_FindGlyphIndex(font, code);
        if (index == 0 && code > ' ')
            index = StbTrueType.stbtt_FindGlyphIndex(font, '?');
        int advance;
        int bearing;
        StbTrueType.stbtt_GetGlyphHMetrics(font, index, &advance, &bearing);
        return new((ushort)index, advance * emScale);
    }
}

readonly record struct Glyph(ushort Index, float Advance);
