namespace ZarnEngine;

/// <summary>Adds a copy that drifts in pitch: one source sounds like several.</summary>
public sealed class ChorusFilter : AudioFilter
{
    /// <summary>How far the copy drifts, 0..1.</summary>
    public float Depth { get; set; } = 0.3f;

    /// <summary>Drifts a second, Hz.</summary>
    public float Rate { get; set; } = 0.8f;

    /// <summary>Loudness of the copy, 0..1.</summary>
    public float Mix { get; set; } = 0.5f;
}
