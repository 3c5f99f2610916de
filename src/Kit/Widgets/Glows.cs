namespace ZarnKit;

/// <summary>Pictures of light, drawn behind highlighted things. They are white: the image's color tints them.</summary>
public static class Glows
{
    public static readonly Sprite Light = Shine("Light", static (far, _) => (1f - far) * (1f - far));
    public static readonly Sprite Beams = Shine("Beams", static (far, angle) =>
        (1f - far) * Math.Clamp(MathF.Cos(angle * 13f) * 2f + 0.4f, 0f, 1f) * MathF.Min(far * 5f, 1f)
    );

    /// <summary>Lights up the edge of the picture that it covers. The middle is transparent.</summary>
    public static readonly Sprite Edge = Shine("Edge", static (far, _) => Math.Clamp((far - 0.8f) / 0.2f, 0f, 1f));

    static Sprite Shine(string name, Func<float, float, float> opacityAt)
    {
        const int side = 256;
        var pixels = new byte[side * side * 4];
        for (var i = 0; i < side * side; i++)
        {
            var (x, y) = ((i % side + 0.5f) / side * 2f - 1f, (i / side + 0.5f) / side * 2f - 1f);
            var strength = opacityAt(MathF.Min(MathF.Sqrt(x * x + y * y), 1f), MathF.Atan2(y, x));
            pixels.AsSpan(i * 4, 3).Fill(byte.MaxValue);
            pixels[i * 4 + 3] = (byte)(strength * byte.MaxValue);
        }
        return new(new PictureTexture(side, side, pixels) { Name = name, Repeats = false }) { Name = name };
    }
}
