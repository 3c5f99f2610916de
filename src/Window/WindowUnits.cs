using Raylib_cs;

namespace ZarnWindow;

/// <summary>
/// The units in which the window library measures the window and the mouse. They are pixels, except on a Mac's sharp screen. The game only
/// counts pixels.
/// </summary>
static class WindowUnits
{
    /// <summary>Width of a unit, in pixels.</summary>
    public static float Pixels => Raylib.GetScreenHeight() is > 0 and var height ? (float)Raylib.GetRenderHeight() / height : 1f;

    /// <summary>Resizes the window. The size is in pixels.</summary>
    public static void Resize(int width, int height) => Raylib.SetWindowSize((int)(width / Pixels), (int)(height / Pixels));
}
