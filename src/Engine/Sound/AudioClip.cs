namespace ZarnEngine;

/// <summary>Sound in memory: samples of -1..1, the channels taking turns.</summary>
public sealed class AudioClip(string name, float[] samples, int channels = 1, int sampleRate = 48000) : EngineObject
{
    public override string Name { get; set; } = name;
    public float[] Samples { get; } = samples;
    public int Channels { get; } = channels;
    public int SampleRate { get; } = sampleRate;
    public float Seconds => (float)Samples.Length / Channels / SampleRate;
}
