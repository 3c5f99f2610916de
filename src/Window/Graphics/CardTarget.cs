using Raylib_cs;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>Something to draw into that isn't the window.</summary>
sealed unsafe class CardTarget : IDisposable
{
    readonly uint framebuffer;

    /// <param name="hasColor">Without colour it only keeps depths, to be read as a texture.</param>
    public CardTarget(int width, int height, bool hasColor = true)
    {
        (Width, Height) = (width, height);
        framebuffer = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(framebuffer);
        if (hasColor)
        {
            ColorId = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
            Rlgl.TextureParameters(ColorId, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            Rlgl.TextureParameters(ColorId, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            Rlgl.TextureParameters(ColorId, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
            Rlgl.TextureParameters(ColorId, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
            Rlgl.FramebufferAttach(framebuffer, ColorId, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        }
        DepthId = Rlgl.LoadTextureDepth(width, height, false);
        Rlgl.FramebufferAttach(framebuffer, DepthId, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        if (!Rlgl.FramebufferComplete(framebuffer))
            throw new InvalidOperationException($"The graphics card can't draw into a texture of {width}×{height}.");
        Rlgl.DisableFramebuffer();
        TextureSlots.Restore();
    }

    ~CardTarget() => Free();

    public void Dispose()
    {
        Free();
        GC.SuppressFinalize(this);
    }

    /// <summary>The depth texture goes with the framebuffer.</summary>
    void Free()
    {
        CardMemory.FreeLater(CardMemory.Kind.Framebuffer, framebuffer);
        CardMemory.FreeLater(CardMemory.Kind.Texture, ColorId);
    }

    public int Width { get; }
    public int Height { get; }
    public uint Framebuffer => framebuffer;
    public uint ColorId { get; }
    public uint DepthId { get; }

    public static CardTarget Of(RenderTexture texture)
    {
        if (texture.Uploaded is not CardTarget target) texture.Uploaded = target = new CardTarget(texture.Width, texture.Height);
        return target;
    }

    public void Use() => Use(Width, Height);

    /// <summary>Only its first so many columns and rows.</summary>
    public void Use(int width, int height)
    {
        Rlgl.EnableFramebuffer(framebuffer);
        Rlgl.Viewport(0, 0, width, height);
    }
}
