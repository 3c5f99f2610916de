namespace ZarnEngine;

/// <summary>Adds a copy with a wavering pitch, so that one source sounds like several.</summary>
public sealed class ChorusFilter : AudioFilter
{
    /// <summary>How far the copy's pitch wavers, 0 to 1.</summary>
    public float Depth { get; set; } = 0.3f;

    /// <summary>Frequency of the wavering, in Hz.</summary>
    public float Rate { get; set; } = 0.8f;

    /// <summary>Volume of the copy, 0 to 1.</summary>
    public float Mix { get; set; } = 0.5f;
}
