using System.Numerics;

namespace ZarnEngine;

sealed partial class Painter
{
    /// <summary>Color and texture of an area, depending on the position in it.</summary>
    readonly struct Fill
    {
        public readonly Texture Texture;
        readonly Vector4 upper;
        readonly Vector4 lower;
        readonly Vector2 topLeft;
        readonly Vector2 size;
        readonly Vector2 textureMin;
        readonly Vector2 textureSize;

        public Fill(Painter painter, in AreaStyle style, Vector2 topLeft, Vector2 size)
        {
            Texture = style.Texture ?? painter.page;
            if (style.Texture is { } own && painter.atlas.IsPage(own))
                painter.page = own;
            (upper, lower) = (Bytes(style.Upper, painter.opacity), Bytes(style.Lower, painter.opacity));
            this.topLeft = topLeft;
            this.size = size;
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
    /// Outline of a rectangle with rounded corners, as points that can be offset outward or inward. They run clockwise, from the left end
    /// of the upper left corner.
    /// </summary>
    readonly struct RoundShape(Vector2 topLeft, Vector2 bottomRight, float radius)
    {
        /// <summary>Points per corner.</summary>
        public readonly int Steps = Math.Clamp((int)(MathF.Sqrt(radius) * 1.7f) + 2, 2, 24);

        public int Count => Steps * 4;

        public Vector2 Point(int index, float outward)
        {
            var corner = index / Steps % 4;
            var (sin, cos) = MathF.SinCos((corner + (float)(index % Steps) / (Steps - 1)) * (MathF.PI / 2f));
            var direction = new Vector2(-cos, -sin);
            var center = new Vector2(
                corner is 0 or 3 ? topLeft.X + radius : bottomRight.X - radius,
                corner is 0 or 1 ? topLeft.Y + radius : bottomRight.Y - radius
            );
            // A corner that is offset inward by more than its radius becomes sharp.
            if (radius + outward >= 0f)
                return center + direction * (radius + outward);
            var inward = -(radius + outward);
            return center + new Vector2(corner is 0 or 3 ? inward : -inward, corner is 0 or 1 ? inward : -inward);
        }
    }

    /// <summary>Fills the band between two offsets from the edge, with an opacity at each.</summary>
    void Band(in RoundShape shape, in Fill fill, float inner, float innerOpacity, float outer, float outerOpacity)
    {
        var (lastInner, lastOuter) = (shape.Point(shape.Count - 1, inner), shape.Point(shape.Count - 1, outer));
        for (var i = 0; i < shape.Count; i++)
        {
            var (nextInner, nextOuter) = (shape.Point(i, inner), shape.Point(i, outer));
            if (lastOuter != nextOuter)
                Quad(fill, lastInner, nextInner, nextOuter, lastOuter, innerOpacity, outerOpacity);
            lastInner = nextInner;
            lastOuter = nextOuter;
        }
    }

    /// <summary>Fills the area within the edge. It is divided into horizontal stripes, from top to bottom.</summary>
    void Middle(in RoundShape shape, in Fill fill, float outward)
    {
        var half = shape.Count / 2;
        // Beginning at the top, each stripe reaches down to the next point on the left and on the right.
        var (left, right) = (shape.Point(shape.Steps - 1, outward), shape.Point(shape.Steps, outward));
        for (var i = 1; i < half; i++)
        {
            var nextLeft = shape.Point((shape.Steps - 1 - i + shape.Count) % shape.Count, outward);
            var nextRight = shape.Point(shape.Steps + i, outward);
            if (nextLeft != left || nextRight != right)
                Quad(fill, left, right, nextRight, nextLeft, 1f, 1f);
            left = nextLeft;
            right = nextRight;
        }
    }

    /// <summary>Adds a quad. The first two corners have one opacity, the other two another.</summary>
    void Quad(in Fill fill, Vector2 a, Vector2 b, Vector2 c, Vector2 d, float opacityAB, float opacityCD)
    {
        var corners = picture.AddQuad(fill.Texture, clip);
        fill.Write(ref corners[0], a, ToWindow(a), opacityAB);
        fill.Write(ref corners[1], b, ToWindow(b), opacityAB);
        fill.Write(ref corners[2], c, ToWindow(c), opacityCD);
        fill.Write(ref corners[3], d, ToWindow(d), opacityCD);
    }
}
