namespace ZarnEngine;

/// <summary>All voices at one moment, and the settings for the whole mix.</summary>
sealed class VoiceSet
{
    public const int Size = 96;

    public readonly Voice[] Voices = new Voice[Size];

    /// <summary>Cutoff of the listener's low-pass filter in Hz; 0 is off.</summary>
    public float LowPass;

    /// <summary>Level of the room's reverb; 0 is off.</summary>
    public float Echo;

    /// <summary>Time until the reverb has decayed by 60 dB.</summary>
    public float EchoSeconds;
}
