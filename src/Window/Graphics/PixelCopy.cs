using Silk.NET.OpenGL;

namespace ZarnWindow;

/// <summary>
/// Copies the lower left part of a framebuffer into another one, pixel by pixel. Afterward, the destination is the current target.
/// </summary>
static class PixelCopy
{
    public static void Color(uint from, uint to, int width, int height) => Copy(from, to, width, height, ClearBufferMask.ColorBufferBit);

    public static void Depth(uint from, uint to, int width, int height) => Copy(from, to, width, height, ClearBufferMask.DepthBufferBit);

    static void Copy(uint from, uint to, int width, int height, ClearBufferMask what)
    {
        DrawingQueue.Start();
        Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from);
        Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to);
        Gl.BlitFramebuffer(0, 0, width, height, 0, 0, width, height, what, BlitFramebufferFilter.Nearest);
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, to);
    }
}
