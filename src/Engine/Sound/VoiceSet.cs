namespace ZarnEngine;

/// <summary>All voices of one moment, and what holds for the whole sound.</summary>
sealed class VoiceSet
{
    public const int Size = 96;

    public readonly Voice[] Voices = new Voice[Size];

    /// <summary>The listener's low-pass, Hz; 0 is off.</summary>
    public float LowPass;

    /// <summary>Loudness of the room's echo, 0 without one, and how long it lasts.</summary>
    public float Echo,
        EchoSeconds;
}
