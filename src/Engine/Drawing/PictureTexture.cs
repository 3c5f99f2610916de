namespace ZarnEngine;

/// <summary>Pixels in memory: four bytes each (red, green, blue, opacity), the top row first.</summary>
public sealed class PictureTexture : Texture
{
    public PictureTexture(int width, int height, byte[] pixels)
    {
        if (pixels.Length != width * height * 4) throw new ArgumentException($"{width}×{height} pixels need {width * height * 4} bytes, not {pixels.Length}.");
        (Width, Height, Pixels) = (width, height, pixels);
    }

    public byte[] Pixels { get; }
    public bool Repeats { get; init; } = true;
    public bool HasMipmaps { get; init; } = true;
    public int Version { get; private set; }

    /// <summary>Call after writing the pixels.</summary>
    public void Changed() => Version++;

    /// <summary>PNG or JPEG. Null for bytes that are no picture.</summary>
    public static PictureTexture? Decode(byte[] file)
    {
        try
        {
            var image = StbImageSharp.ImageResult.FromMemory(file, StbImageSharp.ColorComponents.RedGreenBlueAlpha);
            return new(image.Width, image.Height, image.Data);
        }
        catch (Exception e) when (e is InvalidOperationException or ArgumentException or IndexOutOfRangeException) { return null; }
    }
}
