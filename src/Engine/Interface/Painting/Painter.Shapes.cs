using System.Numerics;

namespace ZarnEngine;

sealed partial class Painter
{
    /// <summary>Colour and texture of an area, by place.</summary>
    readonly struct Fill
    {
        public readonly Texture Texture;
        readonly Vector4 upper,
            lower;
        readonly Vector2 topLeft,
            size,
            textureMin,
            textureSize;

        public Fill(Painter painter, in AreaStyle style, Vector2 topLeft, Vector2 size)
        {
            Texture = style.Texture ?? painter.page;
            if (style.Texture is { } own && painter.atlas.IsPage(own))
                painter.page = own;
            (upper, lower) = (Bytes(style.Upper, painter.opacity), Bytes(style.Lower, painter.opacity));
            (this.topLeft, this.size) = (topLeft, size);
            (textureMin, textureSize) = style.Texture is null
                ? (GlyphAtlas.SolidPoint, Vector2.Zero)
                : (style.TextureMin, style.TextureMax - style.TextureMin);
        }

        public void Write(ref InterfaceVertex vertex, Vector2 point, Vector2 placed, float opacity)
        {
            var share = (point - topLeft) / size;
            var color = Vector4.Lerp(upper, lower, Math.Clamp(share.Y, 0f, 1f));
            var texture = textureMin + textureSize * share;
            vertex.X = placed.X;
            vertex.Y = placed.Y;
            vertex.U = texture.X;
            vertex.V = texture.Y;
            vertex.R = (byte)color.X;
            vertex.G = (byte)color.Y;
            vertex.B = (byte)color.Z;
            vertex.A = (byte)(color.W * opacity);
        }

        static Vector4 Bytes(Color color, float opacity) =>
            Vector4.Clamp(new Vector4(color.R, color.G, color.B, color.A * opacity), Vector4.Zero, Vector4.One) * 255f + new Vector4(0.5f);
    }

    /// <summary>
    /// A rectangle with round corners as a row of points, that can be moved out or in: clockwise from the top of
    /// the upper left corner's left neighbour, that is left to top, top to right, right to bottom, bottom to left.
    /// </summary>
    readonly struct RoundShape(Vector2 topLeft, Vector2 bottomRight, float radius)
    {
        /// <summary>Points a corner.</summary>
        public readonly int Steps = Math.Clamp((int)(MathF.Sqrt(radius) * 1.7f) + 2, 2, 24);
        public int Count => Steps * 4;

        public Vector2 Point(int index, float outwards)
        {
            var corner = index / Steps % 4;
            var (sin, cos) = MathF.SinCos((corner + (float)(index % Steps) / (Steps - 1)) * (MathF.PI / 2f));
            var direction = new Vector2(-cos, -sin);
            var centre = new Vector2(
                corner is 0 or 3 ? topLeft.X + radius : bottomRight.X - radius,
                corner is 0 or 1 ? topLeft.Y + radius : bottomRight.Y - radius
            );
            // Moved in further than the radius a corner stays sharp.
            if (radius + outwards >= 0f)
                return centre + direction * (radius + outwards);
            var inwards = -(radius + outwards);
            return centre + new Vector2(corner is 0 or 3 ? inwards : -inwards, corner is 0 or 1 ? inwards : -inwards);
        }
    }

    /// <summary>Between two offsets of the edge, with an opacity at each.</summary>
    void Band(in RoundShape shape, in Fill fill, float inner, float innerOpacity, float outer, float outerOpacity)
    {
        var (lastInner, lastOuter) = (shape.Point(shape.Count - 1, inner), shape.Point(shape.Count - 1, outer));
        for (var i = 0; i < shape.Count; i++)
        {
            var (nextInner, nextOuter) = (shape.Point(i, inner), shape.Point(i, outer));
            if (lastOuter != nextOuter)
                Quad(fill, lastInner, nextInner, nextOuter, lastOuter, innerOpacity, outerOpacity);
            (lastInner, lastOuter) = (nextInner, nextOuter);
        }
    }

    /// <summary>All within the edge, as stripes from the top to the bottom.</summary>
    void Middle(in RoundShape shape, in Fill fill, float outwards)
    {
        var half = shape.Count / 2;
        // The upper half's points run from the left over the top to the right; the stripes join opposite ones.
        var (left, right) = (shape.Point(shape.Steps - 1, outwards), shape.Point(shape.Steps, outwards));
        for (var i = 1; i < half; i++)
        {
            var nextLeft = shape.Point((shape.Steps - 1 - i + shape.Count) % shape.Count, outwards);
            var nextRight = shape.Point(shape.Steps + i, outwards);
            if (nextLeft != left || nextRight != right)
                Quad(fill, left, right, nextRight, nextLeft, 1f, 1f);
            (left, right) = (nextLeft, nextRight);
        }
    }

    /// <summary>The first two corners have one opacity, the other two another.</summary>
    void Quad(in Fill fill, Vector2 a, Vector2 b, Vector2 c, Vector2 d, float opacityAB, float opacityCD)
    {
        var corners = picture.AddQuad(fill.Texture, clip);
        fill.Write(ref corners[0], a, Placed(a), opacityAB);
        fill.Write(ref corners[1], b, Placed(b), opacityAB);
        fill.Write(ref corners[2], c, Placed(c), opacityCD);
        fill.Write(ref corners[3], d, Placed(d), opacityCD);
    }
}
