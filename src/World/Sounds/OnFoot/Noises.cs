namespace ZarnWorld;

/// <summary>Short noises of the real world: layers that each begin, ring in a band of frequencies and die away.</summary>
sealed class Noises(float seconds, int seed)
{
    const int Rate = SoundMixer.SampleRate;

    readonly float[] samples = new float[(int)(seconds * Rate)];
    readonly Random random = new(seed);

    /// <summary>Another one for each seed.</summary>
    public float Between(float from, float to) => from + (to - from) * random.NextSingle();

    /// <summary>Noise between two frequencies.</summary>
    /// <param name="halving">Seconds in which it loses half of its strength.</param>
    public Noises Hiss(float start, float halving, float lowHertz, float highHertz, float loudness, float attack = 0.0004f)
    {
        float low1 = 0f,
            low2 = 0f,
            high1 = 0f,
            high2 = 0f;
        var (open, close) = (PartOf(highHertz), PartOf(lowHertz));
        return Lay(start, halving, attack, loudness, _ =>
        {
            low1 += (random.NextSingle() * 2f - 1f - low1) * open;
            low2 += (low1 - low2) * open;
            high1 += (low2 - high1) * close;
            high2 += (high1 - high2) * close;
            return (low2 - high2) * 1.6f;
        });
    }

    /// <summary>A blow that swings out: from one frequency down to another.</summary>
    public Noises Thump(float start, float halving, float firstHertz, float lastHertz, float loudness, float attack = 0.0008f)
    {
        var phase = 0f;
        return Lay(start, halving, attack, loudness, t =>
        {
            phase += (lastHertz + (firstHertz - lastHertz) * MathF.Exp(-t / (halving * 0.6f))) / Rate;
            return MathF.Sin(MathF.Tau * phase);
        });
    }

    /// <summary>Something hard that rings for a moment.</summary>
    public Noises Ring(float start, float halving, float loudness, params ReadOnlySpan<float> hertz)
    {
        foreach (var one in hertz)
        {
            var (phase, step) = (0f, one / Rate);
            Lay(start, halving * Between(0.8f, 1.2f), 0.0003f, loudness / hertz.Length, _ =>
            {
                phase += step;
                return MathF.Sin(MathF.Tau * phase);
            });
        }
        return this;
    }

    /// <summary>Clips softly, as ears do with loud things; never louder than 0.95.</summary>
    public float[] ToSamples(float drive = 1f)
    {
        // No click where it is cut off.
        var end = Math.Min(samples.Length, Rate / 100);
        for (var i = 0; i < samples.Length; i++)
            samples[i] = 0.95f * MathF.Tanh(samples[i] * drive) * MathF.Min(1f, (float)(samples.Length - i) / end);
        return samples;
    }

    public static AudioClip Clip(string name, float seconds, int seed, Action<Noises> lay, float drive = 1f) =>
        new(name, (int)(seconds * Rate), () =>
        {
            var noises = new Noises(seconds, seed);
            lay(noises);
            return noises.ToSamples(drive);
        });

    /// <summary>Alike, but none the same.</summary>
    public static ClipSet Several(string name, float seconds, Action<Noises> lay, float drive = 1f, int count = 5) =>
        new([.. Enumerable.Range(0, count).Select(i => Clip($"{name} {i + 1}", seconds, 31 * i + name.Length, lay, drive))]);

    static float PartOf(float hertz) => 1f - MathF.Exp(-MathF.Tau * hertz / Rate);

    Noises Lay(float start, float halving, float attack, float loudness, Func<float, float> wave)
    {
        var first = (int)(start * Rate);
        // After ten halvings nothing is heard.
        var last = Math.Min(samples.Length, first + (int)(10f * halving * Rate));
        var fall = MathF.Exp(-0.6931f / (halving * Rate));
        var strength = loudness;
        for (var i = first; i < last; i++, strength *= fall)
        {
            var t = (float)(i - first) / Rate;
            samples[i] += wave(t) * strength * MathF.Min(1f, t / attack);
        }
        return this;
    }
}
