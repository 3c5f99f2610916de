using SDL;
using Silk.NET.OpenGL;

namespace ZarnWindow;

/// <summary>Saves the current target as a PNG file.</summary>
static unsafe class Screenshot
{
    public static void Save(string file, int width, int height)
    {
        // A format without alpha, because that channel doesn't mean anything in a finished picture.
        var surface = SDL_CreateSurface(width, height, SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888);
        Gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, (void*)surface->pixels);
        SDL_FlipSurface(surface, SDL_FlipMode.SDL_FLIP_VERTICAL);
        bool isSaved = SDL_SavePNG(surface, file);
        SDL_DestroySurface(surface);
        if (!isSaved)
            throw new IOException($"The picture can't be saved: {SDL_GetError()}");
    }
}
