using Raylib_cs;

namespace ZarnWindow;

/// <summary>Copies the lower left part of one framebuffer into another, pixel by pixel; that one is then the place to draw.</summary>
static unsafe class PixelCopy
{
    const uint ReadFramebuffer = 0x8CA8,
        DrawFramebuffer = 0x8CA9;
    const uint ColorBit = 0x4000,
        DepthBit = 0x100,
        Nearest = 0x2600;

    /// <summary>Kept, because it is called each frame.</summary>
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
