using ZarnEngine;

namespace ZarnWindow;

/// <summary>The window on the desktop.</summary>
public sealed class GameWindow : IGameWindow
{
    public GameWindow(Game game, WindowOptions options) => throw new NotSupportedException("The window comes with one of the next commits.");

    public bool IsCloseRequested => false;
    public string Renderer => "";
    public void ReadDevices(bool ignoreDevices) { }
    public void Draw() { }
    public void SavePicture(string file) { }
    public void StartSound() { }
    public void Dispose() { }
}
