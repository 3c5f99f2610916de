namespace ZarnWorld;

/// <summary>Adds up notes and noises to a sound. Times are in seconds. If the sum is too loud, the whole sound is scaled down.</summary>
sealed class Synth(float seconds, bool loops = false)
{
    const int Rate = SoundMixer.SampleRate;

    readonly float[] samples = new float[(int)(seconds * Rate)];
    readonly Random random = new(7);

    /// <summary>Returns the frequency of a note number. 69 is the A at 440 Hz.</summary>
    public static float Note(int number) => 440f * MathF.Pow(2f, (number - 69) / 12f);

    /// <summary>Adds a tone that fades out.</summary>
    /// <param name="bend">Last frequency relative to the first.</param>
    public Synth Tone(float start, float length, float hertz, float loudness, Wave wave = Wave.Sine, float attack = 0.005f, float bend = 1f)
    {
        var phase = 0f;
        return AddWave(start, length, attack, loudness, t =>
        {
            phase += hertz * MathF.Pow(bend, t) / Rate;
            phase -= MathF.Floor(phase);
            return wave switch
            {
                Wave.Sine => MathF.Sin(MathF.Tau * phase),
                Wave.Triangle => 4f * MathF.Abs(phase - 0.5f) - 1f,
                // Only the lowest partials, because higher ones would sound harsh.
                Wave.Saw => (
                    MathF.Sin(MathF.Tau * phase)
                    + MathF.Sin(2f * MathF.Tau * phase) / 2f
                    + MathF.Sin(3f * MathF.Tau * phase) / 3f
                    + MathF.Sin(4f * MathF.Tau * phase) / 4f
                ) * 0.6f,
                _ => phase < 0.5f ? 0.7f : -0.7f,
            };
        });
    }

    /// <summary>Adds noise through a low-pass filter whose cutoff moves from the first frequency to the last.</summary>
    public Synth Noise(float start, float length, float firstHertz, float lastHertz, float loudness, float attack = 0.002f)
    {
        float low = 0f;
        float lower = 0f;
        return AddWave(start, length, attack, loudness, t =>
        {
            var part = 1f - MathF.Exp(-MathF.Tau * (firstHertz + (lastHertz - firstHertz) * t) / Rate);
            low += (random.NextSingle() * 2f - 1f - low) * part;
            lower += (low - lower) * part;
            return lower * 2f;
        });
    }

    public AudioClip ToClip(string name) => new(name, ToSamples());

    public float[] ToSamples()
    {
        var peak = samples.Max(MathF.Abs);
        if (peak > 0.9f)
            for (var i = 0; i < samples.Length; i++)
                samples[i] *= 0.9f / peak;
        return samples;
    }

    /// <summary>Adds a wave. In a loop, it wraps around at the end.</summary>
    Synth AddWave(float start, float length, float attack, float loudness, Func<float, float> wave)
    {
        var first = (int)(start * Rate);
        var count = (int)(length * Rate);
        for (var i = 0; i < count; i++)
        {
            var at = first + i;
            if (at >= samples.Length)
            {
                if (!loops)
                    break;
                at %= samples.Length;
            }
            var t = (float)i / count;
            var rise = Math.Min(1f, i / (attack * Rate + 1f));
            samples[at] += wave(t) * loudness * rise * (1f - t) * (1f - t);
        }
        return this;
    }
}
