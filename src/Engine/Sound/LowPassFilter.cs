namespace ZarnEngine;

/// <summary>Takes the high tones away.</summary>
public sealed class LowPassFilter : AudioFilter
{
    /// <summary>Hz.</summary>
    public float Cutoff { get; set; } = 22000f;

    /// <summary>1 is none; more makes the tones at the edge ring.</summary>
    public float Resonance { get; set; } = 1f;
}
