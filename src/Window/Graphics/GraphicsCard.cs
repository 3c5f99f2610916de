using ZarnEngine;

namespace ZarnWindow;

/// <summary>Whether a real graphics card draws. Smooth edges and sharp slanting textures cost it little, a processor much.</summary>
static class GraphicsCard
{
    static readonly string[] SoftwareRenderers = ["llvmpipe", "softpipe", "swrast", "SwiftShader", "Basic Render"];

    public static bool IsReal { get; private set; }

    /// <summary>Once the window stands.</summary>
    /// <param name="isAssumed">A software renderer does all that a card would, however long that takes.</param>
    public static void Look(bool isAssumed) =>
        IsReal =
            isAssumed
            || LibraryLog.Renderer != ""
                && !SoftwareRenderers.Any(name => LibraryLog.Renderer.Contains(name, StringComparison.OrdinalIgnoreCase));
}
