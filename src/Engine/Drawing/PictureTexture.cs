namespace ZarnEngine;

/// <summary>Pixels in memory: four bytes each (red, green, blue, opacity), from the top row down.</summary>
public sealed class PictureTexture : Texture
{
    public PictureTexture(int width, int height, byte[] pixels)
    {
        if (pixels.Length != width * height * 4)
            throw new ArgumentException($"{width}×{height} pixels need {width * height * 4} bytes, not {pixels.Length}.");
        Width = width;
        Height = height;
        Pixels = pixels;
    }

    public byte[] Pixels { get; }
    public bool Repeats { get; init; } = true;
    public bool HasMipmaps { get; init; } = true;
    public int Version { get; private set; }

    /// <summary>Must be called after writing to the pixels.</summary>
    public void Changed() => Version++;

    public Color MeanColor()
    {
        long r = 0;
        long g = 0;
        long b = 0;
        for (var i = 0; i < Pixels.Length; i += 4)
        {
            r += Pixels[i];
            g += Pixels[i + 1];
            b += Pixels[i + 2];
        }
        var all = Math.Max(Pixels.Length / 4, 1) * 255f;
        return new(r / all, g / all, b / all);
    }

    /// <summary>Decodes a PNG or JPEG file. Returns null if the data isn't an image.</summary>
    public static PictureTexture? Decode(byte[] file)
    {
        try
        {
            var image = StbImageSharp.ImageResult.FromMemory(file, StbImageSharp.ColorComponents.RedGreenBlueAlpha);
            return new(image.Width, image.Height, image.Data);
        }
        catch (Exception e) when (e is InvalidOperationException or ArgumentException or IndexOutOfRangeException)
        {
            return null;
        }
    }
}
