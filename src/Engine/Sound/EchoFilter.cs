namespace ZarnEngine;

/// <summary>Repeats the sound, each time more quietly. A clip needs silence at its end for the last repeats to be heard.</summary>
public sealed class EchoFilter : AudioFilter
{
    /// <summary>Samples in a delay line (0.34 s). A power of two, so that a mask can wrap the index.</summary>
    internal const int LineLength = 16384;

    /// <summary>Time between repeats, in seconds; at most 0.34.</summary>
    public float Delay { get; set; } = 0.28f;

    /// <summary>Volume of each repeat relative to the one before, 0 to 1.</summary>
    public float Decay { get; set; } = 0.5f;

    /// <summary>Delay lines: the first for the device's thread, the second for a recording.</summary>
    [Runtime]
    internal float[][] Lines { get; } = [new float[LineLength], new float[LineLength]];
}
