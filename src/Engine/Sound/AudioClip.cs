namespace ZarnEngine;

/// <summary>A sound in memory: samples between −1 and 1, with interleaved channels.</summary>
public sealed partial class AudioClip(string name, float[] samples, int channels = 1, int sampleRate = 48000) : EngineObject
{
    float[]? samples = samples;

    public override string Name { get; set; } = name;

    /// <summary>Empty until the clip is loaded.</summary>
    public float[] Samples => Volatile.Read(ref samples) ?? [];

    public int Channels { get; } = channels;
    public int SampleRate { get; } = sampleRate;

    /// <summary>Samples per channel.</summary>
    public int Length { get; } = samples.Length / channels;

    public float Seconds => (float)Length / SampleRate;

    /// <summary>Number of equal cycles in the clip. Used to keep loops with the same beat in phase.</summary>
    public int Cycles { get; init; } = 1;
}
