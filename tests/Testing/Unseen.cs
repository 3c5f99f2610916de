namespace ZarnTesting;

/// <summary>A window that shows nothing, for behavior that needs one.</summary>
public sealed class Unseen : IGameWindow
{
    public bool IsCloseRequested => false;
    public string Renderer => "";

    public void ReadDevices(bool ignoreDevices) { }

    public void StayResponsive() { }

    public void Resize(int width, int height) { }

    public void Draw() { }

    public void SavePicture(string file) { }

    public void StartSound() { }

    public void Dispose() { }
}
