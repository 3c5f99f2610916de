namespace ZarnEngine;

/// <summary>Removes high frequencies.</summary>
public sealed class LowPassFilter : AudioFilter
{
    /// <summary>In Hz.</summary>
    public float Cutoff { get; set; } = 22000f;

    /// <summary>1 is neutral; higher values emphasize the frequencies near the cutoff.</summary>
    public float Resonance { get; set; } = 1f;
}
