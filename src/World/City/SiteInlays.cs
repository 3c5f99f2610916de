using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Patterns of different stone in the ground of landmark sites. They give large squares a sense of scale without getting in the way.
/// </summary>
static class SiteInlays
{
    static readonly Color Dark = new(0.5f, 0.44f, 0.39f);
    static readonly Color Band = new(0.66f, 0.58f, 0.5f);
    static readonly Color Rust = new(0.78f, 0.5f, 0.38f);
    static readonly Color Slate = new(0.44f, 0.5f, 0.58f);

    /// <summary>Height above the ground, in meters, of patterns that cross the bands.</summary>
    const float OverBands = 0.055f;

    public static void Lay(CityBlock block, CitySite site, Transform floor)
    {
        if (block.Cover == BlockCover.Paving)
            LayBands(block, site, floor);
        if (site == CitySite.Bank)
            LayCoins(site, floor);
        else if (site == CitySite.PoliceOffice)
            LayStar(site, floor);
        else if (site == CitySite.TruckYard)
            YardPaint.Lay(site, floor);
    }

    /// <summary>Adds bands of darker stone along and across a square.</summary>
    static void LayBands(CityBlock block, CitySite site, Transform floor)
    {
        const float apart = 9f;
        const float width = 0.6f;
        const int lines = 15;
        var painter = new FloorPainter(site, "Concrete") { Color = Band };
        for (var line = -lines; line <= lines; line++)
        for (var at = -lines; at < lines; at++)
        {
            Piece(new(at, line), new(at + 1, line));
            Piece(new(line, at), new(line, at + 1));
        }
        painter.Finish("Bands", floor, seenTo: 170f);

        void Piece(Vector2 from, Vector2 to)
        {
            if (block.Face.Contains(site.At(from.X * apart, from.Y * apart)) && block.Face.Contains(site.At(to.X * apart, to.Y * apart)))
                painter.Line(from * apart, to * apart, width);
        }
    }

    /// <summary>A row of large coins leads to the bank's door.</summary>
    static void LayCoins(CitySite site, Transform floor)
    {
        const float half = 7.6f;
        const float front = -55f;
        const float back = -19f;
        var painter = new FloorPainter(site, "Concrete") { Above = OverBands };
        LayBorder(painter, 0f, half, front, back, Rust);
        foreach (var at in (float[])[-49f, -37f, -25f])
        {
            painter.Color = Dark;
            painter.Ring(new(0f, at), 5.4f, 4.7f);
            painter.Color = Rust;
            painter.Ring(new(0f, at), 4.2f, 2.4f);
            painter.Color = Dark;
            painter.Shape(new(-1.5f, at), new(0f, at + 1.5f), new(1.5f, at), new(0f, at - 1.5f));
        }
        painter.Finish("Coins", floor, seenTo: 220f);
    }

    /// <summary>A star with eight points, like an officer's badge.</summary>
    static void LayStar(CitySite site, Transform floor)
    {
        const float right = 1f;
        const float half = 7.6f;
        const float front = -55f;
        const float back = -20f;
        const float radius = 7f;
        const int points = 8;
        var painter = new FloorPainter(site, "Concrete") { Above = OverBands };
        LayBorder(painter, right, half, front, back, Slate);
        var middle = new Vector2(right, (front + back) / 2f);
        for (var i = 0; i < points; i++)
        {
            var (tip, before, after) = (At(i, radius), At(i - 0.5f, radius * 0.45f), At(i + 0.5f, radius * 0.45f));
            // One half of each point is shaded.
            painter.Color = Slate;
            painter.Shape(middle, before, tip);
            painter.Color = Dark;
            painter.Shape(middle, tip, after);
        }
        foreach (var at in (float[])[front + 6f, back - 6f])
        {
            painter.Color = Slate;
            painter.Ring(new(right, at), 3f, 2.2f);
        }
        painter.Finish("Star", floor, seenTo: 220f);

        Vector2 At(float point, float from)
        {
            var (sin, cos) = MathF.SinCos(point * MathF.Tau / points);
            return middle + new Vector2(sin, cos) * from;
        }
    }

    /// <summary>Draws a border around the way from the street to a door.</summary>
    static void LayBorder(FloorPainter painter, float right, float half, float front, float back, Color color)
    {
        const float width = 0.7f;
        painter.Color = color;
        foreach (var side in (float[])[-1f, 1f])
            painter.Line(new(right + side * half, front), new(right + side * half, back), width);
        foreach (var end in (float[])[front, back])
            painter.Line(new(right - half, end), new(right + half, end), width);
    }
}
