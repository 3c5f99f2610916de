namespace ZarnKit;

/// <summary>A picture in several colors: flat shapes drawn on top of each other, each in one color or a vertical gradient.</summary>
public sealed class Painting(string name, int side = 160)
{
    readonly byte[] pixels = new byte[side * side * 4];

    /// <param name="size">Size of the shape as a share of the picture. The shape is centered.</param>
    public Painting Add(VectorPicture shape, string upper, string? lower = null, float size = 1f)
    {
        var (top, bottom) = (Color.Parse(upper), Color.Parse(lower ?? upper));
        var length = (int)(side * size);
        var start = (side - length) / 2;
        var coverage = shape.ToPicture(length, length, Color.White, Color.White with { A = 0f }).Pixels;
        for (var y = 0; y < length; y++)
        {
            var color = Color.Lerp(top, bottom, (y + 0.5f) / length);
            for (var x = 0; x < length; x++)
                Blend(((start + y) * side + start + x) * 4, color, coverage[(y * length + x) * 4 + 3] / 255f * color.A);
        }
        return this;
    }

    public Painting Add(Action<VectorPicture> draw, string upper, string? lower = null)
    {
        var shape = new VectorPicture(name);
        draw(shape);
        return Add(shape, upper, lower);
    }

    public Sprite ToSprite() => new(new PictureTexture(side, side, pixels) { Name = name, Repeats = false }) { Name = name };

    void Blend(int offset, Color color, float opacity)
    {
        if (opacity <= 0f)
            return;
        var under = pixels[offset + 3] / 255f * (1f - opacity);
        var all = opacity + under;
        pixels[offset] = Mix(color.R, pixels[offset]);
        pixels[offset + 1] = Mix(color.G, pixels[offset + 1]);
        pixels[offset + 2] = Mix(color.B, pixels[offset + 2]);
        pixels[offset + 3] = (byte)MathF.Round(all * 255f);

        byte Mix(float over, byte below) => (byte)MathF.Round((over * opacity + below / 255f * under) / all * 255f);
    }
}
