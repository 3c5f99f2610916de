namespace ZarnEngine;

/// <summary>One letter of a label, after the markup has been read. Lengths are in ems.</summary>
struct Letter
{
    public Typeface Typeface;
    public int Code;
    public ushort Glyph;

    /// <summary>Distance to the next letter of the line, including kerning.</summary>
    public float Advance;

    /// <summary>Space before the glyph, within its advance.</summary>
    public float Inset;

    /// <summary>Multiplier for the label's font size.</summary>
    public float Scale;

    public bool IsSlanted;

    /// <summary>Whether the letter has a color of its own instead of the label's.</summary>
    public bool IsColored;

    public Color Color;

    public readonly bool IsSpace => Code is ' ' or '\t';
    public readonly bool IsLineEnd => Code == '\n';
}

/// <summary>
/// Letters of a line, from <c>Start</c> up to but not including <c>End</c>. Trailing spaces don't count toward the width.
/// </summary>
readonly record struct TextLine(int Start, int End, float Width);
