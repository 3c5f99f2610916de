using Raylib_cs;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>The window on the desktop: the game's picture, devices and sound.</summary>
public sealed class GameWindow : IGameWindow
{
    /// <summary>A second, while nobody sees them.</summary>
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

    /// <summary>A picture is complete but not shown yet.</summary>
    bool isWaiting;

    /// <summary>When the last picture was begun, seconds.</summary>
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
        game.Interface.ReadClipboard = static () => Raylib.GetClipboardText_() ?? ""; // Null when it holds no text.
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
        // To show a picture means to wait until its last pixel is filled. A software renderer does that while this thread rests,
        // or, where it is late, while the game works out its next frame.
        if (GraphicsCard.IsReal)
            ShowWaiting();
        else
            DrawingQueue.Start();
        if (!game.Options.IsStepped)
            pacer.Wait(isPaused ? MinimisedFrames : game.Drawing.FrameLimit);
        if (pacer.HasTime)
            ShowWaiting();
    }

    /// <summary>Paints it once more: what was shown may be gone from the card's memory. Between scenes it isn't dark.</summary>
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
