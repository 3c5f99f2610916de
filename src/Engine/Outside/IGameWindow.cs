namespace ZarnEngine;

/// <summary>
/// What the game needs of a window. The main loop calls it on the thread that made it: <see cref="ReadDevices"/>,
/// then the frame, then <see cref="Draw"/>. Disposing it closes the window and its sound.
/// </summary>
public interface IGameWindow : IDisposable
{
    /// <summary>The player wants to close it.</summary>
    bool IsCloseRequested { get; }

    /// <summary>The graphics driver's own name, to stand beside measured figures.</summary>
    string Renderer { get; }

    /// <summary>
    /// Handles what has happened to the window since the last frame and writes the devices into
    /// <see cref="Game.Input"/>; with <paramref name="ignoreDevices"/> a script plays, and nothing else may.
    /// </summary>
    void ReadDevices(bool ignoreDevices);

    /// <summary>As if the player had drawn at its edge; pixels of the picture.</summary>
    void Resize(int width, int height);

    /// <summary>Draws what the game holds and shows it; waits for the frame limit unless the game is stepped.</summary>
    void Draw();

    /// <summary>Writes the last drawn picture as a PNG file.</summary>
    void SavePicture(string file);

    /// <summary>Plays <see cref="Game.Sound"/> from now on. Without a sound device it does nothing.</summary>
    void StartSound();
}
