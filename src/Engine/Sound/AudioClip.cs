namespace ZarnEngine;

/// <summary>Sound in memory: samples of -1..1, the channels taking turns.</summary>
public sealed partial class AudioClip(string name, float[] samples, int channels = 1, int sampleRate = 48000) : EngineObject
{
    float[]? samples = samples;

    public override string Name { get; set; } = name;

    /// <summary>Empty as long as it isn't loaded.</summary>
    public float[] Samples => Volatile.Read(ref samples) ?? [];
    public int Channels { get; } = channels;
    public int SampleRate { get; } = sampleRate;

    /// <summary>How many samples each channel has.</summary>
    public int Length { get; } = samples.Length / channels;
    public float Seconds => (float)Length / SampleRate;

    /// <summary>Equal turns that a loop is made of. Loops of one beat keep step by them.</summary>
    public int Cycles { get; init; } = 1;
}
