namespace ZarnEngine;

/// <summary>Removes low frequencies.</summary>
public sealed class HighPassFilter : AudioFilter
{
    /// <summary>In Hz.</summary>
    public float Cutoff { get; set; } = 10f;
}
