namespace ZarnEngine;

/// <summary>The picture's size in pixels; settings that the window follows while it runs.</summary>
public static class Screen
{
    public static int Width => Game.Current.Drawing.Width;
    public static int Height => Game.Current.Drawing.Height;

    /// <summary>Frames a second at most; 0 is no limit.</summary>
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

    /// <summary>The 3D picture's height as a share of the window's; the interface stays sharp.</summary>
    public static float RenderScale
    {
        get => Game.Current.Drawing.RenderScale;
        set => Game.Current.Drawing.RenderScale = Math.Clamp(value, 0.1f, 2f);
    }

    /// <summary>A real graphics card draws, not the processor.</summary>
    public static bool HasCard => Game.Current.Drawing.HasCard;

    /// <summary>0 low to 3 very high: shadows, reflections and distance follow it.</summary>
    public static int QualityLevel
    {
        get => Game.Current.Drawing.QualityLevel;
        set => Game.Current.Drawing.QualityLevel = Math.Clamp(value, 0, 3);
    }
}
