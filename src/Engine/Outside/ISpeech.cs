namespace ZarnEngine;

/// <summary>The system's voice.</summary>
public interface ISpeech
{
    /// <summary>False where the system has none.</summary>
    bool IsAvailable { get; }

    /// <summary>Made on another thread; null when it didn't work.</summary>
    /// <param name="language">"en", "pt", "tr".</param>
    Task<AudioClip?> Speak(string text, string language);
}
