namespace ZarnWorld;

/// <summary>
/// A seamless loop of sound. Each filter runs around it three times and keeps only the last round, so that it leaves no seam.
/// </summary>
sealed class SoundLoop(int length)
{
    public const int Rate = SoundMixer.SampleRate;
    const int Rounds = 3;

    public float[] Samples { get; } = new float[length];

    public static SoundLoop Noise(int length, int seed)
    {
        var loop = new SoundLoop(length);
        var random = new Random(seed);
        foreach (ref var sample in loop.Samples.AsSpan())
            sample = random.NextSingle() * 2f - 1f;
        return loop;
    }

    /// <summary>Makes tones whose frequencies drift by up to <paramref name="drift"/> Hz, each at its own pace.</summary>
    public static SoundLoop Tones(int length, float drift, params ReadOnlySpan<float> hertz)
    {
        var loop = new SoundLoop(length);
        var seconds = (float)length / Rate;
        for (var tone = 0; tone < hertz.Length; tone++)
        {
            var waves = (int)MathF.Round(hertz[tone] * seconds);
            var turns = 2 + tone * 3; // A whole number keeps the loop seamless.
            var depth = drift * seconds / turns;
            for (var i = 0; i < length; i++)
            {
                var t = (double)i / length;
                var phase = Math.Tau * waves * t + depth * Math.Sin(Math.Tau * turns * t + tone);
                loop.Samples[i] += (float)Math.Sin(phase) / (1 + tone * 0.5f);
            }
        }
        return loop;
    }

    /// <summary>Makes a curve that rises and falls around 1, for use with <see cref="Shape"/>.</summary>
    public static SoundLoop Drift(int length, int cycles, float depth)
    {
        var loop = new SoundLoop(length);
        for (var i = 0; i < length; i++)
        {
            var t = MathF.Tau * i / length;
            loop.Samples[i] = 1f + depth * 0.6f * MathF.Sin(cycles * t) + depth * 0.4f * MathF.Sin((cycles * 2 + 1) * t + 1f);
        }
        return loop;
    }

    public SoundLoop LowPass(float hertz) => Filter(hertz, keepsHigh: false);

    public SoundLoop HighPass(float hertz) => Filter(hertz, keepsHigh: true);

    SoundLoop Filter(float hertz, bool keepsHigh)
    {
        var part = 1f - MathF.Exp(-MathF.Tau * hertz / Rate);
        var low = 0f;
        for (var round = 0; round < Rounds; round++)
        for (var i = 0; i < length; i++)
        {
            low += (Samples[i] - low) * part;
            if (round == Rounds - 1)
                Samples[i] = keepsHigh ? Samples[i] - low : low;
        }
        return this;
    }

    /// <summary>Band-pass filter. A higher sharpness makes the band narrower, and lets it ring longer.</summary>
    public SoundLoop Resonate(float hertz, float sharpness)
    {
        var w = MathF.Tau * hertz / Rate;
        var alpha = MathF.Sin(w) / (2f * sharpness);
        var (a1, a2, b) = (-2f * MathF.Cos(w) / (1f + alpha), (1f - alpha) / (1f + alpha), alpha / (1f + alpha));
        float x1 = 0f;
        float x2 = 0f;
        float y1 = 0f;
        float y2 = 0f;
        for (var round = 0; round < Rounds; round++)
        for (var i = 0; i < length; i++)
        {
            var x = Samples[i];
            var y = b * (x - x2) - a1 * y1 - a2 * y2;
            x2 = x1;
            x1 = x;
            y2 = y1;
            y1 = y;
            if (round == Rounds - 1)
                Samples[i] = y;
        }
        return this;
    }

    /// <summary>Simulates a pipe whose open end reflects half of each wave, inverted and with weaker high frequencies.</summary>
    public SoundLoop Pipe(float seconds)
    {
        var delay = Math.Clamp((int)(seconds * Rate), 1, length - 1);
        var outcome = new float[length];
        var dull = 0f;
        for (var round = 0; round < Rounds; round++)
        for (var i = 0; i < length; i++)
        {
            dull += (outcome[i >= delay ? i - delay : i - delay + length] - dull) * 0.3f;
            outcome[i] = Samples[i] - 0.5f * dull;
        }
        outcome.CopyTo(Samples, 0);
        return this;
    }

    /// <summary>Simulates the sound that an opening radiates: mostly the derivative of the flow through it.</summary>
    public SoundLoop Radiate()
    {
        const float slope = Rate / (MathF.Tau * 250f);
        var mean = Samples.Average();
        var before = Samples[^1];
        for (var i = 0; i < length; i++)
        {
            var now = Samples[i];
            Samples[i] = (now - before) * slope + (now - mean) * 0.3f;
            before = now;
        }
        return this;
    }

    public SoundLoop Add(SoundLoop other, float loudness)
    {
        for (var i = 0; i < length; i++)
            Samples[i] += other.Samples[i] * loudness;
        return this;
    }

    /// <summary>Adds another loop at a share of this one's mean loudness.</summary>
    public SoundLoop Mix(SoundLoop other, float share) => Add(other, share * Loudness / MathF.Max(other.Loudness, 1e-6f));

    float Loudness
    {
        get
        {
            var sum = 0.0;
            foreach (var sample in Samples)
                sum += sample * sample;
            return (float)Math.Sqrt(sum / length);
        }
    }

    /// <summary>Multiplies this loop by another one, sample by sample.</summary>
    public SoundLoop Shape(SoundLoop other)
    {
        for (var i = 0; i < length; i++)
            Samples[i] *= other.Samples[i];
        return this;
    }

    /// <summary>Sets the mean loudness and softly clips the peaks.</summary>
    public SoundLoop Level(float loudness)
    {
        RemoveOffset();
        var scale = loudness / MathF.Max(Loudness, 1e-6f);
        foreach (ref var sample in Samples.AsSpan())
            sample = MathF.Tanh(sample * scale);
        RemoveOffset();
        return this;
    }

    /// <summary>Removes the DC offset, which is inaudible but takes up headroom.</summary>
    void RemoveOffset()
    {
        var mean = Samples.Average();
        foreach (ref var sample in Samples.AsSpan())
            sample -= mean;
    }

    /// <summary>
    /// Returns the loop, shifted so that it starts at a crest of one of its tones. The tone is given by its number of waves in the loop.
    /// Loops that contain the same tone then reinforce each other.
    /// </summary>
    public float[] StartAtCrestOf(int waves)
    {
        double real = 0;
        double imaginary = 0;
        for (var i = 0; i < length; i++)
        {
            var (sin, cos) = Math.SinCos(Math.Tau * waves * i / length);
            real += Samples[i] * cos;
            imaginary += Samples[i] * sin;
        }
        var shift = (int)Math.Round(Math.Atan2(imaginary, real) / Math.Tau * length / waves);
        var turned = new float[length];
        for (var i = 0; i < length; i++)
            turned[i] = Samples[((i + shift) % length + length) % length];
        return turned;
    }
}
