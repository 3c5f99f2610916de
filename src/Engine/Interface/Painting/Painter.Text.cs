using System.Numerics;

namespace ZarnEngine;

sealed partial class Painter
{
    const float Slant = 0.2f;

    /// <summary>Letter size, in pixels, up to which letters are positioned in quarters of a pixel.</summary>
    const float MaxSubpixelSize = 48f;

    /// <summary>
    /// Markup can enlarge letters. Up to this scale, the check whether a line is visible is exact; a line with larger letters may vanish a
    /// little early at an edge.
    /// </summary>
    const float MaxScale = 3f;

    /// <summary>Draws one line of letters from a point on the baseline, in canvas units.</summary>
    /// <param name="ignoresLetterColors">Whether <paramref name="color"/> replaces the colors that markup has given to letters.</param>
    public void Line(ReadOnlySpan<Letter> letters, Vector2 start, float fontSize, Color color, bool ignoresLetterColors = false)
    {
        if (color.A <= 0f)
            return;
        // Letters are painted for the canvas's scale. If the actual scale differs only a little, mostly during a short animation, they are
        // stretched.
        var stretch = unitX / canvasScale;
        var paintedScale = stretch is > 0.7f and < 1.45f ? canvasScale : unitX;
        var baseline = start * new Vector2(unitX, -unitY) + (isUpright ? origin : Vector2.Zero);
        if (isUpright)
        {
            baseline.Y = MathF.Floor(baseline.Y + 0.5f);
            // Long lists have many lines that are scrolled away, so skip looking up their letters.
            var reach = new Vector2(0f, fontSize * unitY * MaxScale);
            if (!CanBeSeen(baseline - reach, baseline + reach with { X = float.MaxValue }, 0f))
                return;
        }
        foreach (ref readonly var letter in letters)
        {
            if (letter.Code > ' ')
                Letter(
                    letter,
                    baseline + new Vector2(letter.Inset * fontSize * unitX, 0f),
                    fontSize,
                    paintedScale,
                    letter.IsColored && !ignoresLetterColors ? letter.Color with { A = letter.Color.A * color.A } : color
                );
            baseline.X += letter.Advance * fontSize * unitX;
        }
    }

    void Letter(in Letter letter, Vector2 at, float fontSize, float paintedScale, Color color)
    {
        var pixels = MathF.Max(MathF.Round(fontSize * letter.Scale * paintedScale * 4f) * 0.25f, 1f);
        var stretch = fontSize * letter.Scale * unitX / pixels;
        var quarter = 0;
        if (isUpright && pixels <= MaxSubpixelSize)
        {
            var quarters = MathF.Floor(at.X * 4f + 0.5f);
            at.X = MathF.Floor(quarters * 0.25f);
            quarter = (int)(quarters - at.X * 4f);
        }
        else if (isUpright)
            at.X = MathF.Floor(at.X + 0.5f);

        var entry = atlas.Letter(letter.Typeface, letter.Glyph, pixels, quarter);
        if (entry.Page is not { } texture)
            return;
        page = texture;
        var min = at + new Vector2(entry.Left, entry.Top) * stretch;
        var max = min + new Vector2(entry.Width, entry.Height) * stretch;
        if (!CanBeSeen(min, max, 0f))
            return;
        var (upperShift, lowerShift) = letter.IsSlanted ? ((at.Y - min.Y) * Slant, (at.Y - max.Y) * Slant) : (0f, 0f);

        var corners = picture.AddQuad(texture, clip);
        var (r, g, b, a) = (Color.Byte(color.R), Color.Byte(color.G), Color.Byte(color.B), Color.Byte(color.A * opacity));
        Write(ref corners[0], new(min.X + upperShift, min.Y), entry.TextureMin.X, entry.TextureMin.Y);
        Write(ref corners[1], new(max.X + upperShift, min.Y), entry.TextureMax.X, entry.TextureMin.Y);
        Write(ref corners[2], new(max.X + lowerShift, max.Y), entry.TextureMax.X, entry.TextureMax.Y);
        Write(ref corners[3], new(min.X + lowerShift, max.Y), entry.TextureMin.X, entry.TextureMax.Y);

        void Write(ref InterfaceVertex vertex, Vector2 point, float u, float v)
        {
            var placed = ToWindow(point);
            vertex.X = placed.X;
            vertex.Y = placed.Y;
            vertex.U = u;
            vertex.V = v;
            vertex.R = r;
            vertex.G = g;
            vertex.B = b;
            vertex.A = a;
        }
    }
}
