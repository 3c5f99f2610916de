using Raylib_cs;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>Size and manner of the window: follows the player and the game's settings, and remembers them.</summary>
sealed class WindowFrame
{
    const string WidthKey = "window.width", HeightKey = "window.height", FullScreenKey = "window.fullScreen";
    const int SmallestWidth = 640, SmallestHeight = 360;

    readonly Game game;
    bool isFullScreen, isSynchronised;

    public WindowFrame(Game game, WindowOptions options)
    {
        this.game = game;
        var drawing = game.Drawing;
        var (width, height) = options.Size ?? (game.Preferences.GetInt(WidthKey, 1280), game.Preferences.GetInt(HeightKey, 720));
        isSynchronised = drawing.VerticalSync;
        var flags = ConfigFlags.ResizableWindow;
        if (isSynchronised) flags |= ConfigFlags.VSyncHint;
        Raylib.SetConfigFlags(flags);
        Raylib.InitWindow(width, height, "Zarn");
        GraphicsCard.Look();
        // Escape belongs to the game.
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(SmallestWidth, SmallestHeight);
        drawing.IsFullScreen = options.IsFullScreen || options.Size is null && game.Preferences.GetInt(FullScreenKey) != 0;
        Follow(isScripted: true);
    }

    public void Follow(bool isScripted)
    {
        var drawing = game.Drawing;
        if (!isScripted && IsAltEnterPressed) drawing.IsFullScreen = !isFullScreen;
        if (drawing.IsFullScreen != isFullScreen)
        {
            isFullScreen = drawing.IsFullScreen;
            Raylib.ToggleBorderlessWindowed();
            if (!isScripted) game.Preferences.SetInt(FullScreenKey, isFullScreen ? 1 : 0);
        }
        if (drawing.VerticalSync != isSynchronised)
        {
            isSynchronised = drawing.VerticalSync;
            if (isSynchronised) Raylib.SetWindowState(ConfigFlags.VSyncHint);
            else Raylib.ClearWindowState(ConfigFlags.VSyncHint);
        }

        var (width, height) = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        // A minimised window has no size; the game keeps its last one.
        if (width <= 0 || height <= 0 || (width, height) == (drawing.Width, drawing.Height)) return;
        (drawing.Width, drawing.Height) = (width, height);
        if (isScripted || isFullScreen) return;
        game.Preferences.SetInt(WidthKey, width);
        game.Preferences.SetInt(HeightKey, height);
    }

    static bool IsAltEnterPressed =>
        Raylib.IsKeyPressed(KeyboardKey.Enter) && (Raylib.IsKeyDown(KeyboardKey.LeftAlt) || Raylib.IsKeyDown(KeyboardKey.RightAlt));
}
