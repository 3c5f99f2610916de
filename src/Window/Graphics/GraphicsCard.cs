using ZarnEngine;

namespace ZarnWindow;

/// <summary>Whether a real graphics card draws. Smooth edges and sharp slanting textures cost it little, a processor much.</summary>
static class GraphicsCard
{
    const string Key = "window.hasGraphicsCard";

    static readonly string[] SoftwareRenderers = ["llvmpipe", "softpipe", "swrast", "SwiftShader", "Basic Render"];

    public static bool IsReal { get; private set; }

    /// <summary>As it was the last time: the edges must be settled before the window opens and tells.</summary>
    public static bool WasReal(Preferences preferences) => preferences.GetInt(Key) != 0;

    /// <summary>Once the window stands.</summary>
    public static void Look(Preferences preferences)
    {
        IsReal = LibraryLog.Renderer != ""
            && !SoftwareRenderers.Any(name => LibraryLog.Renderer.Contains(name, StringComparison.OrdinalIgnoreCase));
        preferences.SetInt(Key, IsReal ? 1 : 0);
    }
}
