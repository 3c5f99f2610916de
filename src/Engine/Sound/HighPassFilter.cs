namespace ZarnEngine;

/// <summary>Takes the low tones away.</summary>
public sealed class HighPassFilter : AudioFilter
{
    /// <summary>Hz.</summary>
    public float Cutoff { get; set; } = 10f;
}
