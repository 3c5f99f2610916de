using SDL;

namespace ZarnWindow;

/// <summary>The system's sound devices, both speakers and microphones.</summary>
static class AudioSystem
{
    /// <summary>Held while a microphone is opened or closed in the background, because the devices must not restart then.</summary>
    public static readonly Lock BackgroundWork = new();

    static bool isRunning;

    /// <summary>Changes whenever the devices start or end. A stream from another session is gone, and must not be used.</summary>
    public static int Session { get; private set; }

    /// <summary>Starts the sound devices if necessary. Returns false if that fails.</summary>
    public static bool Start()
    {
        if (isRunning)
            return true;
        QuietAlsa.Begin();
        isRunning = Sdl.Start(SDL_InitFlags.SDL_INIT_AUDIO) is null;
        if (isRunning)
            Session++;
        return isRunning;
    }

    /// <summary>Closes all streams, and searches for devices again. Returns false if the system's sound server doesn't respond.</summary>
    public static bool Restart()
    {
        if (!BackgroundWork.TryEnter())
            return false;
        try
        {
            if (isRunning)
            {
                // Without its server, SDL would use the sound card directly. When the server is back, it would find the card in use.
                SDL_SetHint(SDL_HINT_AUDIO_DRIVER, SDL_GetCurrentAudioDriver());
                SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
                isRunning = false;
                Session++;
            }
            return Start();
        }
        finally
        {
            BackgroundWork.Exit();
        }
    }
}
