using System.Numerics;

namespace ZarnWorld;

/// <summary>Lanes, curbs, and gate numbers painted on the truck yard's asphalt. They show how large the yard is.</summary>
static class YardPaint
{
    const float HalfLength = 190f;
    static readonly Color White = new(0.84f, 0.84f, 0.8f);
    static readonly Color Yellow = new(0.92f, 0.7f, 0.16f);
    static readonly Color Dark = new(0.2f, 0.2f, 0.2f);

    /// <summary>Strokes of each digit: top, upper left, upper right, middle, lower left, lower right, bottom.</summary>
    static readonly string[] Digits =
    [
        "1110111",
        "0010010",
        "1011101",
        "1011011",
        "0111010",
        "1101011",
        "1101111",
        "1010010",
        "1111111",
        "1111011",
    ];

    public static void Lay(CitySite site, Transform floor)
    {
        var painter = new FloorPainter(site, "Paint") { Above = 0.05f };
        DrawLanes(painter);
        DrawCurb(painter);
        var number = 1;
        foreach (var right in TruckYard.Docks)
            DrawNumber(painter, number++, new(right, 6.5f));
        painter.Finish("Yard paint", floor, seenTo: 420f);
    }

    /// <summary>Two lanes with a dashed line between them.</summary>
    static void DrawLanes(FloorPainter painter)
    {
        const float near = -13f;
        const float far = 3.5f;
        const float width = 0.22f;
        const float dash = 5f;
        const float apart = 12f;
        painter.Color = White;
        foreach (var back in (float[])[near, far])
            painter.Line(new(-HalfLength, back), new(HalfLength, back), width);
        for (var at = -HalfLength; at < HalfLength - dash; at += apart)
            painter.Line(new(at, (near + far) / 2f), new(at + dash, (near + far) / 2f), width);
    }

    /// <summary>Draws a black and yellow curb in front of the parked trucks.</summary>
    static void DrawCurb(FloorPainter painter)
    {
        const float back = -15.5f;
        const float piece = 2.5f;
        const float width = 0.4f;
        for (var (i, at) = (0, -HalfLength); at < HalfLength; i++, at += piece)
        {
            painter.Color = i % 2 == 0 ? Yellow : Dark;
            painter.Line(new(at, back), new(at + piece, back), width);
        }
    }

    /// <summary>Draws a number that can be read from the lanes.</summary>
    static void DrawNumber(FloorPainter painter, int number, Vector2 middle)
    {
        const float apart = 3.4f;
        var text = number.ToString("00", System.Globalization.CultureInfo.InvariantCulture);
        painter.Color = Yellow;
        for (var i = 0; i < text.Length; i++)
            DrawDigit(painter, text[i] - '0', middle + new Vector2((i - (text.Length - 1) / 2f) * apart, 0f));
    }

    static void DrawDigit(FloorPainter painter, int digit, Vector2 middle)
    {
        const float x = 1.1f;
        const float y = 1.9f;
        const float width = 0.55f;
        (Vector2 From, Vector2 To)[] strokes =
        [
            (new(-x, y), new(x, y)),
            (new(-x, 0f), new(-x, y)),
            (new(x, 0f), new(x, y)),
            (new(-x, 0f), new(x, 0f)),
            (new(-x, -y), new(-x, 0f)),
            (new(x, -y), new(x, 0f)),
            (new(-x, -y), new(x, -y)),
        ];
        foreach (var (i, stroke) in strokes.Index())
        {
            if (Digits[digit][i] == '0')
                continue;
            var beyond = Vector2.Normalize(stroke.To - stroke.From) * (width / 2f);
            painter.Line(middle + stroke.From - beyond, middle + stroke.To + beyond, width);
        }
    }
}
