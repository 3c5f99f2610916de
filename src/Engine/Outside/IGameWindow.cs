namespace ZarnEngine;

/// <summary>
/// The game's window. All calls must come from the thread that created it. In each frame, the main loop calls <see cref="ReadDevices"/>
/// first and <see cref="Draw"/> last. Disposing the window closes it and ends its sound.
/// </summary>
public interface IGameWindow : IDisposable
{
    /// <summary>Whether the player wants to close the window.</summary>
    bool IsCloseRequested { get; }

    /// <summary>Name that the graphics driver reports, shown next to measurements.</summary>
    string Renderer { get; }

    /// <summary>
    /// Handles the window's events since the last frame and writes the state of the input devices to <see cref="Game.Input"/>. While a
    /// script plays, <paramref name="ignoreDevices"/> keeps the devices from interfering.
    /// </summary>
    void ReadDevices(bool ignoreDevices);

    /// <summary>
    /// Answers the desktop, which would otherwise offer to end a program that is busy for several seconds. Call this between the steps of
    /// long work on the window's thread. The player's input waits for <see cref="ReadDevices"/>.
    /// </summary>
    void StayResponsive();

    /// <summary>Resizes the window as if the player had dragged its edge. The size is that of the picture, in pixels.</summary>
    void Resize(int width, int height);

    /// <summary>Draws the game and shows the picture. Waits for the frame limit unless the game is stepped.</summary>
    void Draw();

    /// <summary>Saves the current picture as a PNG file, without the fade between scenes.</summary>
    void SavePicture(string file);

    /// <summary>Starts playing <see cref="Game.Sound"/>. Does nothing without a sound device.</summary>
    void StartSound();
}
