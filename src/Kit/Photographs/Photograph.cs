namespace ZarnKit;

/// <summary>A picture file. It's decoded in the background when it's first shown.</summary>
public sealed class Photograph(Func<Stream> open)
{
    Task<Texture?>? picture;

    public Task<Texture?> Picture => picture ??= Background.Run<Texture?>(Decode);

    PictureTexture? Decode()
    {
        using var file = open();
        using var bytes = new MemoryStream();
        file.CopyTo(bytes);
        return PictureTexture.Decode(bytes.ToArray()) is { } read ? new(read.Width, read.Height, read.Pixels) { Repeats = false } : null;
    }
}
