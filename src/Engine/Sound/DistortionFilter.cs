namespace ZarnEngine;

/// <summary>Overdrives the sound.</summary>
public sealed class DistortionFilter : AudioFilter
{
    /// <summary>From 0 (clean) to 1 (harsh).</summary>
    public float Level { get; set; } = 0.5f;
}
