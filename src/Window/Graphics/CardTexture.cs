using Raylib_cs;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>A picture on the graphics card.</summary>
sealed unsafe class CardTexture
{
    readonly uint id;
    readonly int version;

    CardTexture(PictureTexture picture)
    {
        version = picture.Version;
        fixed (byte* pixels = picture.Pixels) id = Rlgl.LoadTexture(pixels, picture.Width, picture.Height, PixelFormat.UncompressedR8G8B8A8, 1);
        var levels = 1;
        if (picture.HasMipmaps) Rlgl.GenTextureMipmaps(id, picture.Width, picture.Height, PixelFormat.UncompressedR8G8B8A8, &levels);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MIN_FILTER, picture.HasMipmaps ? Rlgl.TEXTURE_FILTER_LINEAR_MIP_NEAREST : Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        var wrap = picture.Repeats ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP;
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_S, wrap);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_T, wrap);
    }

    ~CardTexture() => CardMemory.FreeLater(CardMemory.Kind.Texture, id);

    /// <summary>White for no texture.</summary>
    public static uint IdOf(Texture? texture)
    {
        switch (texture)
        {
            case PictureTexture { IsDestroyed: false } picture:
                if (picture.Uploaded is not CardTexture card || card.version != picture.Version) picture.Uploaded = card = new CardTexture(picture);
                return card.id;
            case RenderTexture { IsDestroyed: false } target: return CardTarget.Of(target).ColorId;
            default: return Rlgl.GetTextureIdDefault();
        }
    }

    public static void Bind(int slot, uint id)
    {
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(id);
    }
}
