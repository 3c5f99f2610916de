namespace ZarnEngine;

/// <summary>One letter of a label after its marks were read; lengths in ems.</summary>
struct Letter
{
    public Typeface Typeface;
    public int Code;
    public ushort Glyph;

    /// <summary>To the next letter of the line, kerning included.</summary>
    public float Advance;

    /// <summary>Room before the glyph inside its advance.</summary>
    public float Inset;

    /// <summary>Times the label's font size.</summary>
    public float Scale;
    public bool IsSlanted;

    /// <summary>Has a colour of its own instead of the label's.</summary>
    public bool IsColored;
    public Color Color;

    public readonly bool IsSpace => Code is ' ' or '\t';
    public readonly bool IsLineEnd => Code == '\n';
}

/// <summary>A line's letters: from the first up to, not with, the end. Spaces at its end add nothing to the width.</summary>
readonly record struct TextLine(int Start, int End, float Width);
