using Raylib_cs;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>The window on the desktop: the game's picture, devices and sound.</summary>
public sealed class GameWindow : IGameWindow
{
    readonly Game game;
    readonly DeviceReader devices;
    readonly ScenePainter scene;
    readonly InterfacePainter painter;

    public GameWindow(Game game, WindowOptions options)
    {
        this.game = game;
        var (width, height) = options.Size ?? (1280, 720);
        LibraryLog.Attach();
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint);
        Raylib.InitWindow(width, height, "Zarn");
        Raylib.SetExitKey(KeyboardKey.Null);
        devices = new(game.Input);
        scene = new();
        painter = new();
        MeasurePicture();
    }

    public bool IsCloseRequested { get; private set; }
    public string Renderer => LibraryLog.Renderer;

    public void ReadDevices(bool ignoreDevices)
    {
        Raylib.PollInputEvents();
        IsCloseRequested |= Raylib.WindowShouldClose();
        MeasurePicture();
        if (!ignoreDevices) devices.Read();
    }

    public void Draw()
    {
        CardMemory.FreeWaiting();
        scene.Draw(game.Drawing, UseWindow);
        UseWindow();
        painter.Draw(game.Interface.Picture, game.Drawing.Width, game.Drawing.Height);
        Raylib.SwapScreenBuffer();
    }

    public void SavePicture(string file)
    {
        var image = Raylib.LoadImageFromScreen();
        Raylib.ExportImage(image, file);
        Raylib.UnloadImage(image);
    }

    public void StartSound() { }

    public void Dispose() => Raylib.CloseWindow();

    void UseWindow()
    {
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    }

    void MeasurePicture() => (game.Drawing.Width, game.Drawing.Height) = (Math.Max(Raylib.GetScreenWidth(), 1), Math.Max(Raylib.GetScreenHeight(), 1));
}
