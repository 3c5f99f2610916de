namespace ZarnWorld;

/// <summary>Short realistic noises, mixed from layers that fade out: filtered noise, thumps, and ringing tones.</summary>
sealed class Noises(float seconds, int seed)
{
    const int Rate = SoundMixer.SampleRate;

    readonly float[] samples = new float[(int)(seconds * Rate)];
    readonly Random random = new(seed);

    /// <summary>Returns a random number, which depends on the seed.</summary>
    public float Between(float from, float to) => from + (to - from) * random.NextSingle();

    /// <summary>Adds noise between two frequencies.</summary>
    /// <param name="halfLife">Time in which the volume halves, in seconds.</param>
    public Noises Hiss(float start, float halfLife, float lowHertz, float highHertz, float loudness, float attack = 0.0004f)
    {
        float low1 = 0f;
        float low2 = 0f;
        float high1 = 0f;
        float high2 = 0f;
        var (open, close) = (PartOf(highHertz), PartOf(lowHertz));
        return AddLayer(start, halfLife, attack, loudness, _ =>
        {
            low1 += (random.NextSingle() * 2f - 1f - low1) * open;
            low2 += (low1 - low2) * open;
            high1 += (low2 - high1) * close;
            high2 += (high1 - high2) * close;
            return (low2 - high2) * 1.6f;
        });
    }

    /// <summary>Adds a thump whose pitch falls from one frequency to another.</summary>
    public Noises Thump(float start, float halfLife, float firstHertz, float lastHertz, float loudness, float attack = 0.0008f)
    {
        var phase = 0f;
        return AddLayer(start, halfLife, attack, loudness, t =>
        {
            phase += (lastHertz + (firstHertz - lastHertz) * MathF.Exp(-t / (halfLife * 0.6f))) / Rate;
            return MathF.Sin(MathF.Tau * phase);
        });
    }

    /// <summary>Adds the sound of a hard object that rings for a moment.</summary>
    public Noises Ring(float start, float halfLife, float loudness, params ReadOnlySpan<float> hertz)
    {
        foreach (var one in hertz)
        {
            var (phase, step) = (0f, one / Rate);
            AddLayer(start, halfLife * Between(0.8f, 1.2f), 0.0003f, loudness / hertz.Length, _ =>
            {
                phase += step;
                return MathF.Sin(MathF.Tau * phase);
            });
        }
        return this;
    }

    /// <summary>Returns the samples, softly clipped to a maximum of 0.95.</summary>
    public float[] ToSamples(float drive = 1f)
    {
        // Fade out the end, so that it doesn't click.
        var end = Math.Min(samples.Length, Rate / 100);
        for (var i = 0; i < samples.Length; i++)
            samples[i] = 0.95f * MathF.Tanh(samples[i] * drive) * MathF.Min(1f, (float)(samples.Length - i) / end);
        return samples;
    }

    public static AudioClip Clip(string name, float seconds, int seed, Action<Noises> addLayers, float drive = 1f) =>
        new(name, (int)(seconds * Rate), () =>
        {
            var noises = new Noises(seconds, seed);
            addLayers(noises);
            return noises.ToSamples(drive);
        });

    /// <summary>Makes several variations of a noise.</summary>
    public static ClipSet MakeVariants(string name, float seconds, Action<Noises> addLayers, float drive = 1f, int count = 5) =>
        new([.. Enumerable.Range(0, count).Select(i => Clip($"{name} {i + 1}", seconds, 31 * i + name.Length, addLayers, drive))]);

    static float PartOf(float hertz) => 1f - MathF.Exp(-MathF.Tau * hertz / Rate);

    Noises AddLayer(float start, float halfLife, float attack, float loudness, Func<float, float> wave)
    {
        var first = (int)(start * Rate);
        // After ten halvings, the noise is inaudible.
        var last = Math.Min(samples.Length, first + (int)(10f * halfLife * Rate));
        var fall = MathF.Exp(-0.6931f / (halfLife * Rate));
        var strength = loudness;
        for (var i = first; i < last; i++, strength *= fall)
        {
            var t = (float)(i - first) / Rate;
            samples[i] += wave(t) * strength * MathF.Min(1f, t / attack);
        }
        return this;
    }
}
