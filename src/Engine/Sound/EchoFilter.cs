namespace ZarnEngine;

/// <summary>Repeats what is heard, each time more quietly. A clip must have silence at its end for the last repeats.</summary>
public sealed class EchoFilter : AudioFilter
{
    /// <summary>A power of two, so that the index wraps by a mask: 0.34 s.</summary>
    internal const int LineLength = 16384;

    /// <summary>Until it is heard again, seconds; at most 0.34.</summary>
    public float Delay { get; set; } = 0.28f;

    /// <summary>Loudness of each repeat against the one before, 0..1.</summary>
    public float Decay { get; set; } = 0.5f;

    /// <summary>What was heard last: once for the device's thread, once for a recording.</summary>
    [Runtime]
    internal float[][] Lines { get; } = [new float[LineLength], new float[LineLength]];
}
