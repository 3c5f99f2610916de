using Raylib_cs;

namespace ZarnWindow;

/// <summary>
/// Copies the lower left part of a framebuffer into another one, pixel by pixel. Afterward, the destination is the current target.
/// </summary>
static unsafe class PixelCopy
{
    const uint ReadFramebuffer = 0x8CA8;
    const uint DrawFramebuffer = 0x8CA9;
    const uint ColorBit = 0x4000;
    const uint DepthBit = 0x100;
    const uint Nearest = 0x2600;

    /// <summary>Cached, because it's used every frame.</summary>
    static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void> Blit = (delegate* unmanaged<
        int,
        int,
        int,
        int,
        int,
        int,
        int,
        int,
        uint,
        uint,
        void>)
        CardFunctions.Find("BlitFramebuffer");

    public static bool IsPossible => Blit is not null;

    public static void Color(uint from, uint to, int width, int height) => Copy(from, to, width, height, ColorBit);

    public static void Depth(uint from, uint to, int width, int height) => Copy(from, to, width, height, DepthBit);

    static void Copy(uint from, uint to, int width, int height, uint what)
    {
        DrawingQueue.Start();
        Rlgl.EnableFramebuffer(to);
        Rlgl.BindFramebuffer(ReadFramebuffer, from);
        Rlgl.BindFramebuffer(DrawFramebuffer, to);
        Blit(0, 0, width, height, 0, 0, width, height, what, Nearest);
    }
}
