namespace ZarnEngine;

/// <summary>
/// What the game needs from a window. The main loop calls it on the thread that created it: <see cref="ReadDevices"/>, then the frame, then
/// <see cref="Draw"/>. Disposing it closes the window and its sound.
/// </summary>
public interface IGameWindow : IDisposable
{
    /// <summary>Whether the player wants to close the window.</summary>
    bool IsCloseRequested { get; }

    /// <summary>Name that the graphics driver reports, shown next to measurements.</summary>
    string Renderer { get; }

    /// <summary>
    /// Handles the window's events since the last frame and writes the devices into <see cref="Game.Input"/>. With
    /// <paramref name="ignoreDevices"/>, a script plays and the devices are ignored.
    /// </summary>
    void ReadDevices(bool ignoreDevices);

    /// <summary>Resizes the window as if the player had dragged its edge. The size is that of the picture, in pixels.</summary>
    void Resize(int width, int height);

    /// <summary>Draws the game and shows the picture. Waits for the frame limit unless the game is stepped.</summary>
    void Draw();

    /// <summary>Saves the last drawn picture as a PNG file.</summary>
    void SavePicture(string file);

    /// <summary>Starts playing <see cref="Game.Sound"/>. Does nothing without a sound device.</summary>
    void StartSound();
}
