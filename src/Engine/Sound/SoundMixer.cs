namespace ZarnEngine;

/// <summary>Mixes all sources into one stereo stream, which the window plays or a script writes to a file.</summary>
public sealed class SoundMixer
{
    public const int SampleRate = 48000;

    /// <summary>Called on the sound device's thread: no allocation, no lock, no exception.</summary>
    public void Fill(Span<float> stereo) => stereo.Clear();
}
