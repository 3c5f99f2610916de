using Raylib_cs;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>A picture on the graphics card.</summary>
sealed unsafe class CardTexture
{
    /// <summary>Samples along a slanting surface.</summary>
    const int Anisotropy = 8;

    readonly uint id;
    int version = -1;

    CardTexture(PictureTexture picture)
    {
        fixed (byte* pixels = picture.Pixels) id = Rlgl.LoadTexture(pixels, picture.Width, picture.Height, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MIN_FILTER, picture.HasMipmaps ? Rlgl.TEXTURE_FILTER_LINEAR_MIP_NEAREST : Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        if (picture.HasMipmaps && GraphicsCard.IsReal)
        {
            Rlgl.TextureParameters(id, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_MIP_LINEAR);
            Rlgl.TextureParameters(id, Rlgl.TEXTURE_FILTER_ANISOTROPIC, Anisotropy);
        }
        var wrap = picture.Repeats ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP;
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_S, wrap);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_T, wrap);
        TextureSlots.Restore();
    }

    ~CardTexture() => CardMemory.FreeLater(CardMemory.Kind.Texture, id);

    /// <summary>White for no texture.</summary>
    public static uint IdOf(Texture? texture)
    {
        switch (texture)
        {
            case PictureTexture { IsDestroyed: false } picture:
                if (picture.Uploaded is not CardTexture card) picture.Uploaded = card = new CardTexture(picture);
                else if (card.version != picture.Version) card.Write(picture);
                card.Finish(picture);
                return card.id;
            case RenderTexture { IsDestroyed: false } target: return CardTarget.Of(target).ColorId;
            default: return Rlgl.GetTextureIdDefault();
        }
    }

    void Write(PictureTexture picture)
    {
        fixed (byte* pixels = picture.Pixels) Rlgl.UpdateTexture(id, 0, 0, picture.Width, picture.Height, PixelFormat.UncompressedR8G8B8A8, pixels);
        TextureSlots.Restore();
    }

    void Finish(PictureTexture picture)
    {
        if (version == picture.Version) return;
        version = picture.Version;
        var levels = 1;
        if (picture.HasMipmaps) Rlgl.GenTextureMipmaps(id, picture.Width, picture.Height, PixelFormat.UncompressedR8G8B8A8, &levels);
        TextureSlots.Restore();
    }
}
