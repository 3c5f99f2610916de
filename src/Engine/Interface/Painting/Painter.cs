using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Turns the graphics of a canvas into quads. Edges fade over one pixel, so that round and rotated shapes are smooth. Upright rectangles
/// and lines of text snap to whole pixels, so that they are sharp.
/// </summary>
sealed partial class Painter(InterfacePicture picture)
{
    readonly GlyphAtlas atlas = new();
    Texture page = null!;
    PixelRectangle clip;
    float opacity;
    int windowHeight;

    // Transform from canvas units to pixels, with y down: the origin, the directions of the axes, and their scales.
    Vector2 origin;
    Vector2 right;
    Vector2 down;
    float unitX;
    float unitY;
    bool isUpright;

    /// <summary>Pixels per canvas unit, without any further scale of the objects on the canvas.</summary>
    float canvasScale;

    public void Begin(int height)
    {
        atlas.TidyUp();
        page = atlas.FirstPage;
        windowHeight = height;
        picture.Begin();
    }

    public void Place(RectTransform rect, in PixelRectangle newClip, float newOpacity, float newCanvasScale)
    {
        clip = newClip;
        opacity = newOpacity;
        canvasScale = newCanvasScale;
        var m = rect.LocalToWorld;
        origin = new(m.M41, windowHeight - m.M42);
        right = new(m.M11, -m.M12);
        down = new(-m.M21, m.M22);
        unitX = right.Length();
        unitY = down.Length();
        if (unitX > 0f)
            right /= unitX;
        if (unitY > 0f)
            down /= unitY;
        isUpright = right.X > 0.99999f && down.Y > 0.99999f;
    }

    public void Area(Vector2 min, Vector2 max, in AreaStyle style)
    {
        if (style.Upper.A <= 0f && style.Lower.A <= 0f)
            return;
        var (topLeft, bottomRight) = ToPixels(min, max, snaps: style.Softness <= 0f);
        var size = bottomRight - topLeft;
        if (size.X <= 0f || size.Y <= 0f || !CanBeSeen(topLeft, bottomRight, style.Softness * unitX))
            return;
        var radius = MathF.Min(style.CornerRadius * MathF.Min(unitX, unitY), MathF.Min(size.X, size.Y) * 0.5f);
        var shape = new RoundShape(topLeft, bottomRight, MathF.Max(radius, 0f));
        var fill = new Fill(this, style, topLeft, size);
        if (style.OutlineWidth > 0f)
        {
            var width = MathF.Max(style.OutlineWidth * unitX, 1f);
            Band(shape, fill, -width - 0.5f, 0f, -width + 0.5f, 1f);
            if (width > 1f)
                Band(shape, fill, -width + 0.5f, 1f, -0.5f, 1f);
            Band(shape, fill, -0.5f, 1f, 0.5f, 0f);
        }
        else if (style.Softness > 0f)
        {
            // Three linear steps come close enough to a smooth falloff.
            var half = MathF.Max(style.Softness * unitX * 0.5f, 0.5f);
            Middle(shape, fill, -half);
            Band(shape, fill, -half, 1f, -half * 0.4f, 0.78f);
            Band(shape, fill, -half * 0.4f, 0.78f, half * 0.3f, 0.25f);
            Band(shape, fill, half * 0.3f, 0.25f, half, 0f);
        }
        else if (isUpright && radius <= 0f)
            Quad(fill, topLeft, new(bottomRight.X, topLeft.Y), bottomRight, new(topLeft.X, bottomRight.Y), 1f, 1f);
        else
        {
            Middle(shape, fill, -0.5f);
            Band(shape, fill, -0.5f, 1f, 0.5f, 0f);
        }
    }

    /// <summary>Draws a square rotated around its center.</summary>
    public void RotatedSquare(Vector2 middle, float size, float degrees, in AreaStyle style)
    {
        var half = new Vector2(size * 0.5f);
        var (topLeft, bottomRight) = ToPixels(middle - half, middle + half, snaps: false);
        var center = (topLeft + bottomRight) * 0.5f;
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180f);
        var fill = new Fill(this, style, topLeft, bottomRight - topLeft);
        var corners = picture.AddQuad(fill.Texture, clip);
        ReadOnlySpan<Vector2> upright = [topLeft, new(bottomRight.X, topLeft.Y), bottomRight, new(topLeft.X, bottomRight.Y)];
        for (var i = 0; i < 4; i++)
        {
            var from = upright[i] - center;
            fill.Write(
                ref corners[i],
                upright[i],
                ToWindow(center + new Vector2(from.X * cos - from.Y * sin, from.X * sin + from.Y * cos)),
                1f
            );
        }
    }

    /// <summary>Draws a sector of a circle, clockwise from an angle: a slice, or an arc if the style has an outline width.</summary>
    public void Sector(Vector2 min, Vector2 max, float fromDegrees, float share, in AreaStyle style)
    {
        if (share == 0f || style.Upper.A <= 0f && style.Lower.A <= 0f)
            return;
        var (topLeft, bottomRight) = ToPixels(min, max, snaps: false);
        var size = bottomRight - topLeft;
        var radius = MathF.Min(size.X, size.Y) * 0.5f;
        var inner = style.OutlineWidth > 0f ? MathF.Max(radius - style.OutlineWidth * unitX, 0f) : 0f;
        var center = (topLeft + bottomRight) * 0.5f;
        var fill = new Fill(this, style, topLeft, size);
        var steps = Math.Clamp((int)(MathF.Sqrt(radius) * 8f * MathF.Abs(share)), 2, 128);
        var from = fromDegrees / 360f;
        var before = At(from);
        for (var i = 1; i <= steps; i++)
        {
            var now = At(from + i * share / steps);
            Ring(inner - 0.5f, 0f, inner + 0.5f, 1f, before, now);
            Ring(inner + 0.5f, 1f, radius - 0.5f, 1f, before, now);
            Ring(radius - 0.5f, 1f, radius + 0.5f, 0f, before, now);
            before = now;
        }

        static Vector2 At(float turns) => MathF.SinCos(turns * MathF.Tau) is var (sin, cos) ? new(sin, -cos) : default;

        void Ring(float from, float fromOpacity, float to, float toOpacity, Vector2 a, Vector2 b)
        {
            if (to > 0.5f)
                Quad(
                    fill,
                    center + a * MathF.Max(from, 0f),
                    center + b * MathF.Max(from, 0f),
                    center + b * to,
                    center + a * to,
                    fromOpacity,
                    toOpacity
                );
        }
    }

    /// <summary>Draws a sprite whose corners keep their size, while its edges stretch along one axis and its middle along both.</summary>
    public void NineSlices(Sprite sprite, Vector2 min, Vector2 max, in AreaStyle style)
    {
        var (border, size) = (sprite.Border, max - min);
        var fit = MathF.Min(1f, MathF.Min(size.X / MathF.Max(border.X + border.Z, 1f), size.Y / MathF.Max(border.Y + border.W, 1f)));
        var texels = (sprite.TextureMax - sprite.TextureMin) / sprite.Size;
        ReadOnlySpan<float> x = [min.X, min.X + border.X * fit, max.X - border.Z * fit, max.X];
        ReadOnlySpan<float> y = [max.Y, max.Y - border.W * fit, min.Y + border.Y * fit, min.Y];
        ReadOnlySpan<float> u =
        [
            sprite.TextureMin.X,
            sprite.TextureMin.X + border.X * texels.X,
            sprite.TextureMax.X - border.Z * texels.X,
            sprite.TextureMax.X,
        ];
        ReadOnlySpan<float> v =
        [
            sprite.TextureMin.Y,
            sprite.TextureMin.Y + border.W * texels.Y,
            sprite.TextureMax.Y - border.Y * texels.Y,
            sprite.TextureMax.Y,
        ];
        var plain = style with { CornerRadius = 0f, Texture = sprite.Texture };
        for (var row = 0; row < 3; row++)
        for (var column = 0; column < 3; column++)
            if (x[column + 1] > x[column] && y[row] > y[row + 1])
                Area(
                    new(x[column], y[row + 1]),
                    new(x[column + 1], y[row]),
                    plain with
                    {
                        TextureMin = new(u[column], v[row]),
                        TextureMax = new(u[column + 1], v[row + 1]),
                    }
                );
    }

    public void Picture(VectorPicture vector, Vector2 min, Vector2 max, Color color, Color lower)
    {
        var (topLeft, bottomRight) = ToPixels(min, max, snaps: true);
        var size = bottomRight - topLeft;
        if (size.X < 1f || size.Y < 1f || !CanBeSeen(topLeft, bottomRight, 0f))
            return;
        // During a short scale animation, use the picture painted for the normal size.
        var resting = unitX > 0f ? canvasScale / unitX : 1f;
        if (resting is < 0.7f or > 1.45f)
            resting = 1f;
        var entry = atlas.Picture(vector, (int)MathF.Round(size.X * resting), (int)MathF.Round(size.Y * resting));
        var style = new AreaStyle(color, lower)
        {
            Texture = entry.Page,
            TextureMin = entry.TextureMin,
            TextureMax = entry.TextureMax,
        };
        Quad(
            new Fill(this, style, topLeft, size),
            topLeft,
            new(bottomRight.X, topLeft.Y),
            bottomRight,
            new(topLeft.X, bottomRight.Y),
            1f,
            1f
        );
    }

    /// <summary>
    /// Converts canvas units to window pixels. If the area is rotated, the pixels are relative to the origin, and <see cref="ToWindow"/>
    /// rotates them.
    /// </summary>
    (Vector2 TopLeft, Vector2 BottomRight) ToPixels(Vector2 min, Vector2 max, bool snaps)
    {
        var unit = new Vector2(unitX, -unitY);
        var (topLeft, bottomRight) = (new Vector2(min.X, max.Y) * unit, new Vector2(max.X, min.Y) * unit);
        if (!isUpright)
            return (topLeft, bottomRight);
        topLeft += origin;
        bottomRight += origin;
        if (!snaps)
            return (topLeft, bottomRight);
        var (from, to) = (Round(topLeft), Round(bottomRight));
        return (from, Vector2.Max(to, from + Vector2.One)); // Thin lines never vanish.

        static Vector2 Round(Vector2 v) => new(MathF.Floor(v.X + 0.5f), MathF.Floor(v.Y + 0.5f));
    }

    Vector2 ToWindow(Vector2 point) => isUpright ? point : origin + right * point.X + down * point.Y;

    bool CanBeSeen(Vector2 topLeft, Vector2 bottomRight, float margin) =>
        !isUpright
        || bottomRight.X + margin >= clip.X
            && topLeft.X - margin <= clip.X + clip.Width
            && bottomRight.Y + margin >= clip.Y
            && topLeft.Y - margin <= clip.Y + clip.Height;
}
