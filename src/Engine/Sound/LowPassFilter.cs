namespace ZarnEngine;

/// <summary>Takes the high tones away.</summary>
public sealed class LowPassFilter : AudioFilter
{
    /// <summary>Hz.</summary>
    public float Cutoff { get; set; } = 22000f;
}
