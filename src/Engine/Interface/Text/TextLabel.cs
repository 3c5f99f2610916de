using System.Numerics;

namespace ZarnEngine;

/// <summary>Text with the marks &lt;b&gt;, &lt;i&gt;, &lt;size=…&gt; and &lt;color=#RRGGBB&gt;.</summary>
public sealed class TextLabel : Graphic
{
    [Runtime]
    readonly TextFlow flow = new();

    [Runtime]
    bool isRead;

    public string Text
    {
        get;
        set
        {
            value ??= "";
            if (field != value)
            {
                field = value;
                Reread();
            }
        }
    } = "";

    /// <summary>Canvas units.</summary>
    public float FontSize
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Reread();
            }
        }
    } = 32f;
    public bool IsBold
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Reread();
            }
        }
    }
    public TextAlignment Alignment
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Repaint();
            }
        }
    } = TextAlignment.Middle;
    public bool Wraps
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Reread();
            }
        }
    } = true;

    /// <summary>Off for what players type: names, messages.</summary>
    public bool ReadsMarks
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Reread();
            }
        }
    } = true;

    /// <summary>All digits are equally wide: clocks and speeds don't tremble.</summary>
    public bool HasEvenDigits
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Reread();
            }
        }
    }

    /// <summary>A text that doesn't fit gets smaller letters, down to this size. 0 lets it run over.</summary>
    public float MinFontSize
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Repaint();
            }
        }
    }

    /// <summary>Times the normal distance of lines.</summary>
    public float LineSpacing
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Reread();
            }
        }
    } = 1f;

    /// <summary>A copy just below, for text over a lively picture. Clear is none.</summary>
    public Color ShadowColor
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Repaint();
            }
        }
    }

    /// <summary>Shows only the first so many letters; negative shows all.</summary>
    public int VisibleCharacters
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Repaint();
            }
        }
    } = -1;

    /// <summary>Letters shown, marks left out.</summary>
    public int CharacterCount => Flow.Letters.Length;

    /// <summary>
    /// The size it would like, right after the text was set: as wide as its longest line, and as high as it gets
    /// when it wraps at the width it has.
    /// </summary>
    public Vector2 PreferredSize => new(Flow.NaturalWidth * FontSize, HeightWithin(Wraps ? Rect.Size.X : float.PositiveInfinity));

    /// <summary>How high the text gets when it wraps at a width.</summary>
    public float HeightWithin(float width)
    {
        Flow.Flow(Wraps && width > 0f ? width / FontSize : float.PositiveInfinity);
        return flow.Lines.Length * TextFlow.LineHeight * LineSpacing * FontSize;
    }

    /// <summary>Typing marks in it: the caret before a letter (negative shows none) and the letters chosen.</summary>
    [Runtime]
    internal int Caret
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Repaint();
            }
        }
    } = -1;

    [Runtime]
    internal (int Start, int End) Selection
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Repaint();
            }
        }
    }

    TextFlow Flow
    {
        get
        {
            if (isRead)
                return flow;
            flow.Read(Text, FontSize, IsBold, ReadsMarks, HasEvenDigits);
            isRead = true;
            return flow;
        }
    }

    void Reread()
    {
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
            if (Caret >= 0)
                PaintTyping(painter, line, start, size, isLast: i == flow.Lines.Length - 1);
            var letters = flow.Letters[line.Start..Math.Clamp(visible, line.Start, line.End)];
            if (ShadowColor.A > 0f)
                painter.Line(
                    letters,
                    start - new Vector2(0f, size * 0.06f),
                    size,
                    ShadowColor with
                    {
                        A = ShadowColor.A * color.A,
                    },
                    keepsColor: true
                );
            painter.Line(letters, start, size, color);
        }
    }

    /// <summary>Breaks the lines for it, too.</summary>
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

    /// <summary>Where a line's baseline begins, from the pivot.</summary>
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

    /// <summary>The letter whose left edge is nearest to a point from the pivot; for one line of text.</summary>
    internal int LetterAt(float x)
    {
        var at = StartOf(0, FittingFontSize()).X;
        for (var i = 0; i < flow.Letters.Length; i++)
        {
            var advance = flow.Letters[i].Advance * FontSize;
            if (x < at + advance * 0.5f)
                return i;
            at += advance;
        }
        return flow.Letters.Length;
    }

    /// <summary>Where a letter begins, from the start of a text in one line.</summary>
    internal float OffsetOf(int letter)
    {
        var width = 0f;
        for (var i = 0; i < Math.Min(letter, Flow.Letters.Length); i++)
            width += flow.Letters[i].Advance * FontSize;
        return width;
    }
}
