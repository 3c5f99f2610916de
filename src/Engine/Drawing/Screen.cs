namespace ZarnEngine;

/// <summary>Size of the picture in pixels, and settings that the window applies while running.</summary>
public static class Screen
{
    public static int Width => Game.Current.Drawing.Width;
    public static int Height => Game.Current.Drawing.Height;

    /// <summary>Maximum frames per second; 0 for no limit.</summary>
    public static int FrameLimit
    {
        get => Game.Current.Drawing.FrameLimit;
        set => Game.Current.Drawing.FrameLimit = value;
    }
    public static bool VerticalSync
    {
        get => Game.Current.Drawing.VerticalSync;
        set => Game.Current.Drawing.VerticalSync = value;
    }
    public static bool IsFullScreen
    {
        get => Game.Current.Drawing.IsFullScreen;
        set => Game.Current.Drawing.IsFullScreen = value;
    }

    /// <summary>Height of the 3D picture as a share of the window's. The interface always has the full resolution.</summary>
    public static float RenderScale
    {
        get => Game.Current.Drawing.RenderScale;
        set => Game.Current.Drawing.RenderScale = Math.Clamp(value, 0.1f, 2f);
    }

    /// <summary>Whether a real graphics card draws, rather than the processor.</summary>
    public static bool HasCard => Game.Current.Drawing.HasCard;

    /// <summary>From 0 for low to 3 for very high. Determines shadows, reflections and distances.</summary>
    public static int QualityLevel
    {
        get => Game.Current.Drawing.QualityLevel;
        set => Game.Current.Drawing.QualityLevel = Math.Clamp(value, 0, 3);
    }
}
