namespace ZarnEngine;

/// <summary>The ears; one is active at a time.</summary>
public sealed class AudioListener : Component
{
    /// <summary>Of all sound.</summary>
    public static float Volume { get; set; } = 1f;
}
