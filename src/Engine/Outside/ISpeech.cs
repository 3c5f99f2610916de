namespace ZarnEngine;

/// <summary>The system's text-to-speech.</summary>
public interface ISpeech
{
    /// <summary>False if the system has no voice.</summary>
    bool IsAvailable { get; }

    /// <summary>Generates the speech on another thread. Returns null if that fails.</summary>
    /// <param name="language">Such as "en", "pt" or "tr".</param>
    Task<AudioClip?> Speak(string text, string language);
}
