using Raylib_cs;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>The game's desktop window, with its picture, input devices, and sound.</summary>
public sealed class GameWindow : IGameWindow
{
    /// <summary>Frames per second while the window is minimized.</summary>
    const int MinimisedFrames = 10;

    readonly Game game;
    readonly WindowFrame frame;
    readonly DeviceReader devices;
    readonly FramePacer pacer = new();
    readonly ScenePainter scene;
    readonly InterfacePainter painter;
    readonly Curtain curtain;
    readonly WorldFineness fineness = new();
    SoundOutput? sound;
    bool isPaused;

    /// <summary>Whether a finished frame is waiting to be shown.</summary>
    bool isWaiting;

    /// <summary>Start of the last frame, in seconds.</summary>
    double begun;

    public GameWindow(Game game, WindowOptions options)
    {
        this.game = game;
        LibraryLog.Attach();
        frame = new(game, options);
        devices = new(game.Input);
        scene = new();
        painter = new();
        curtain = new();
        game.Interface.ReadClipboard = static () => Raylib.GetClipboardText_() ?? ""; // null if it holds no text
        game.Interface.WriteClipboard = Raylib.SetClipboardText;
        AwakeScreen.Keep(true);
    }

    public bool IsCloseRequested { get; private set; }
    public string Renderer => LibraryLog.Renderer;

    public void ReadDevices(bool ignoreDevices)
    {
        Raylib.PollInputEvents();
        IsCloseRequested |= Raylib.WindowShouldClose();
        if (!ignoreDevices)
            devices.Read();
        frame.Follow(ignoreDevices);
        if (Raylib.IsWindowMinimized() == isPaused)
            return;
        game.TellPause(isPaused = !isPaused);
        AwakeScreen.Keep(!isPaused);
    }

    public void Resize(int width, int height) => Raylib.SetWindowSize(width, height);

    public void Draw()
    {
        CardMemory.FreeWaiting();
        if (!GraphicsCard.IsReal)
            FitWorldShare();
        Paint();
        curtain.Draw(game.Fade.Darkness);
        Leave();
        isWaiting = true;
        // Showing a frame waits until its last pixel is drawn. A software renderer draws while this thread sleeps or, if it's late, while
        // the game computes the next frame.
        if (GraphicsCard.IsReal)
            ShowWaiting();
        else
            DrawingQueue.Start();
        if (!game.Options.IsStepped)
            pacer.Wait(isPaused ? MinimisedFrames : game.Drawing.FrameLimit);
        if (pacer.HasTime)
            ShowWaiting();
    }

    /// <summary>
    /// Paints the frame again, because the one shown may no longer be in the card's memory. Leaves out the fade between scenes.
    /// </summary>
    public void SavePicture(string file)
    {
        game.Drawing.WorldShare = 1f;
        Paint();
        Leave();
        DrawingQueue.Start();
        var image = Raylib.LoadImageFromScreen();
        var isSaved = Raylib.ExportImage(image, file);
        Raylib.UnloadImage(image);
        if (!isSaved)
            throw new IOException($"The picture can't be written to {file}.");
    }

    public void StartSound() => sound ??= SoundOutput.Open(game.Sound);

    public void Dispose()
    {
        sound?.Dispose();
        Raylib.CloseWindow();
        CardMemory.Forget();
        QuadIndices.Forget();
        TextureSlots.Forget();
    }

    void FitWorldShare()
    {
        const double usualFrames = 60.0;
        var now = Raylib.GetTime();
        fineness.Note(now - begun, 1.0 / (game.Drawing.FrameLimit > 0 ? game.Drawing.FrameLimit : usualFrames));
        begun = now;
        game.Drawing.WorldShare = fineness.Share;
    }

    void ShowWaiting()
    {
        if (!isWaiting)
            return;
        Raylib.SwapScreenBuffer();
        DrawingQueue.End();
        isWaiting = false;
    }

    void Paint()
    {
        var (width, height) = (game.Drawing.Width, game.Drawing.Height);
        game.Drawing.World.Prepare();
        ShowWaiting();
        scene.Draw(game.Drawing);
        painter.Draw(game.Interface.Picture, width, height);
    }

    static void Leave()
    {
        Rlgl.DisableVertexArray();
        ShaderProgram.Leave();
    }
}
