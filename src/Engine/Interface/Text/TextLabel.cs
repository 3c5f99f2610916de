using System.Numerics;

namespace ZarnEngine;

/// <summary>Text with the markup tags &lt;b&gt;, &lt;i&gt;, &lt;size=…&gt; and &lt;color=#RRGGBB&gt;.</summary>
public sealed class TextLabel : Graphic
{
    [Runtime]
    readonly TextFlow flow = new();

    [Runtime]
    bool isRead;

    public string Text
    {
        get;
        set => ChangeText(ref field, value ?? "");
    } = "";

    /// <summary>In canvas units.</summary>
    public float FontSize
    {
        get;
        set => ChangeText(ref field, value);
    } = 32f;

    public bool IsBold
    {
        get;
        set => ChangeText(ref field, value);
    }

    public TextAlignment Alignment
    {
        get;
        set => Change(ref field, value);
    } = TextAlignment.Middle;

    public bool Wraps
    {
        get;
        set => ChangeText(ref field, value);
    } = true;

    /// <summary>Whether markup tags are read. Turn it off for text that players type, such as names and messages.</summary>
    public bool ReadsMarkup
    {
        get;
        set => ChangeText(ref field, value);
    } = true;

    /// <summary>Whether all digits have the same width, so that clocks and speeds don't jitter.</summary>
    public bool HasEvenDigits
    {
        get;
        set => ChangeText(ref field, value);
    }

    /// <summary>Minimum font size to which text shrinks if it doesn't fit. 0 lets the text overflow instead.</summary>
    public float MinFontSize
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>
    /// Whether text that doesn't fit into its line, even at the minimum font size, ends in an ellipsis. Has no effect if the text wraps.
    /// </summary>
    public bool Truncates
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Multiplier for the normal line height.</summary>
    public float LineSpacing
    {
        get;
        set => ChangeText(ref field, value);
    } = 1f;

    /// <summary>
    /// Color of a copy just below the text, which keeps it readable on a busy background. A transparent color draws no copy.
    /// </summary>
    public Color ShadowColor
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Number of letters to show. Negative shows all.</summary>
    public int VisibleCharacters
    {
        get;
        set => Change(ref field, value);
    } = -1;

    /// <summary>Number of letters, without markup.</summary>
    public int CharacterCount => Flow.Letters.Length;

    /// <summary>
    /// Preferred size, valid as soon as the text is set: the width of its longest line, and its height when wrapped at the current width.
    /// </summary>
    public Vector2 PreferredSize => new(Flow.NaturalWidth * FontSize, HeightWithin(Wraps ? Rect.Size.X : float.PositiveInfinity));

    /// <summary>Returns the height of the text when wrapped at a width.</summary>
    public float HeightWithin(float width)
    {
        Flow.Flow(Wraps && width > 0f ? width / FontSize : float.PositiveInfinity);
        return flow.Lines.Length * TextFlow.LineHeight * LineSpacing * FontSize;
    }

    /// <summary>Index of the letter after a text field's caret. Negative hides the caret.</summary>
    [Runtime]
    internal int Caret
    {
        get;
        set => Change(ref field, value);
    } = -1;

    /// <summary>Letters selected in a text field.</summary>
    [Runtime]
    internal (int Start, int End) Selection
    {
        get;
        set => Change(ref field, value);
    }

    TextFlow Flow
    {
        get
        {
            if (isRead)
                return flow;
            flow.Read(Text, FontSize, IsBold, ReadsMarkup, HasEvenDigits);
            isRead = true;
            return flow;
        }
    }

    /// <summary>Sets a property that affects the size, too.</summary>
    void ChangeText<T>(ref T field, T value)
    {
        if (!Property.Change(ref field, value))
            return;
        isRead = false;
        Repaint();
        Arrangement.MarkChanged(Transform as RectTransform);
    }

    internal override void Paint(Painter painter)
    {
        if (FontSize <= 0f)
            return;
        var size = FittingFontSize();
        var color = ShownColor;
        var visible = VisibleCharacters < 0 ? int.MaxValue : VisibleCharacters;
        for (var i = 0; i < flow.Lines.Length; i++)
        {
            var line = flow.Lines[i];
            var start = StartOf(i, size);
            if (Caret >= 0 || Selection.End > Selection.Start) // The caret blinks, but the selection doesn't.
                PaintTyping(painter, line, start, size, isLast: i == flow.Lines.Length - 1);
            var letters =
                Truncates && !Wraps
                    ? flow.Truncate(line, Rect.Size.X / size)
                    : flow.Letters[line.Start..Math.Clamp(visible, line.Start, line.End)];
            if (ShadowColor.A > 0f)
                painter.Line(
                    letters,
                    start - new Vector2(0f, size * 0.06f),
                    size,
                    ShadowColor with
                    {
                        A = ShadowColor.A * color.A,
                    },
                    ignoresLetterColors: true
                );
            painter.Line(letters, start, size, color);
        }
    }

    /// <summary>Returns the font size at which the text fits, and breaks the lines for it.</summary>
    float FittingFontSize()
    {
        var room = Rect.Size;
        var size = FontSize;
        while (true)
        {
            Flow.Flow(Wraps ? room.X / size : float.PositiveInfinity);
            if (MinFontSize <= 0f || size <= MinFontSize)
                return size;
            var height = flow.Lines.Length * TextFlow.LineHeight * LineSpacing * size;
            if (Wraps ? height <= room.Y + 1f : flow.NaturalWidth * size <= room.X + 0.5f)
                return size;
            size = MathF.Max(Wraps ? size * 0.94f : room.X / flow.NaturalWidth, MinFontSize);
        }
    }

    /// <summary>Returns the start of a line's baseline, relative to the pivot.</summary>
    Vector2 StartOf(int index, float size)
    {
        var (min, max) = (Rect.LocalMin, Rect.LocalMax);
        var lineHeight = TextFlow.LineHeight * LineSpacing * size;
        var height = flow.Lines.Length * lineHeight;
        var top = ((int)Alignment / 3) switch
        {
            0 => max.Y,
            1 => (min.Y + max.Y + height) * 0.5f,
            _ => min.Y + height,
        };
        var width = flow.Lines[index].Width * size;
        if (Truncates && !Wraps)
            width = MathF.Min(width, max.X - min.X);
        var x = ((int)Alignment % 3) switch
        {
            0 => min.X,
            1 => (min.X + max.X - width) * 0.5f,
            _ => max.X - width,
        };
        return new(x, top - index * lineHeight - (lineHeight - TextFlow.LineHeight * size) * 0.5f - Typeface.Normal.Ascent * size);
    }

    void PaintTyping(Painter painter, TextLine line, Vector2 start, float size, bool isLast)
    {
        var (bottom, top) = (start.Y - Typeface.Normal.Descent * size, start.Y + Typeface.Normal.Ascent * size);
        if (Selection.End > Selection.Start)
        {
            var chosen = Color with { A = 0.3f };
            painter.Area(new(XOf(Selection.Start), bottom), new(XOf(Selection.End), top), new(chosen, chosen));
        }
        if (Caret < line.Start || Caret > line.End || Caret == line.End && !isLast && !flow.Letters[line.End].IsLineEnd)
            return;
        painter.Area(new(XOf(Caret) - 1f, bottom), new(XOf(Caret) + 1f, top), new(Color, Color));

        float XOf(int letter)
        {
            var x = start.X;
            for (var i = line.Start; i < Math.Clamp(letter, line.Start, line.End); i++)
                x += flow.Letters[i].Advance * size;
            return x;
        }
    }

    /// <summary>
    /// Returns the letter whose left edge is nearest to a position relative to the pivot. Only for a single line of text.
    /// </summary>
    internal int LetterAt(float x)
    {
        var size = FittingFontSize();
        var at = StartOf(0, size).X;
        for (var i = 0; i < flow.Letters.Length; i++)
        {
            var advance = flow.Letters[i].Advance * size;
            if (x < at + advance * 0.5f)
                return i;
            at += advance;
        }
        return flow.Letters.Length;
    }

    /// <summary>Returns the distance from the start of the text to a letter. Only for a single line of text.</summary>
    internal float OffsetOf(int letter)
    {
        var size = FittingFontSize();
        var width = 0f;
        for (var i = 0; i < Math.Min(letter, flow.Letters.Length); i++)
            width += flow.Letters[i].Advance * size;
        return width;
    }
}
