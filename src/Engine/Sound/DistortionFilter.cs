namespace ZarnEngine;

/// <summary>Overdrives the sound.</summary>
public sealed class DistortionFilter : AudioFilter
{
    /// <summary>0 clean, 1 harsh.</summary>
    public float Level { get; set; } = 0.5f;
}
