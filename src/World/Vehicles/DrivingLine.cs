namespace ZarnWorld;

/// <summary>How the racing line looks on the road: arrows that point ahead on a faint band. The path gives them their colours.</summary>
static class DrivingLine
{
    /// <summary>Across and along the band, pixels.</summary>
    const int Width = 64,
        Length = 256;

    /// <summary>Shares of the picture's length: an arrow's stroke, and how far its ends lie behind its tip.</summary>
    const float Stroke = 0.2f,
        Sweep = 0.16f,
        Tip = 0.72f;
    const float BandOpacity = 0.22f,
        ArrowOpacity = 0.95f;

    /// <summary>Sunlit asphalt would make it look dull.</summary>
    const float Brightness = 1.8f;

    /// <summary>Unlit, so that it is as clear by night and in tunnels.</summary>
    public static Material Make() =>
        new("Driving line")
        {
            Kind = SurfaceKind.UnlitTransparent,
            Texture = Arrows,
            Color = Color.White * Brightness,
        };

    static PictureTexture Arrows => PaintedPictures.Get("Driving line", static () =>
        {
            var pixels = new byte[Width * Length * 4];
            for (var y = 0; y < Length; y++)
            for (var x = 0; x < Width; x++)
                BitConverter.TryWriteBytes(
                    pixels.AsSpan((y * Width + x) * 4),
                    (Color.White with { A = OpacityAt((x + 0.5f) / Width, (y + 0.5f) / Length) }).ToBytes()
                );
            return new(Width, Length, pixels) { Name = "Driving line" };
        });

    static float OpacityAt(float across, float along)
    {
        const float softEdge = 0.08f,
            softStroke = 0.012f;
        var aside = MathF.Abs(across - 0.5f) * 2f;
        var behindTip = Tip - Sweep * aside - along;
        var arrow = Math.Clamp(MathF.Min(behindTip, Stroke - behindTip) / softStroke, 0f, 1f);
        return (BandOpacity + (ArrowOpacity - BandOpacity) * arrow) * Math.Clamp((1f - aside) / softEdge, 0f, 1f);
    }
}
