namespace ZarnWorld;

/// <summary>A voice without words: a buzz through a mouth that moves from vowel to vowel.</summary>
static class VoiceSynth
{
    /// <summary>
    /// A syllable with its start and end in seconds, multipliers for its first and last pitch, and its first and last vowel.
    /// </summary>
    public readonly record struct Syllable(
        float Start,
        float End,
        float FirstPitch,
        float LastPitch,
        Vowel First,
        Vowel Last,
        float Loudness = 1f
    );

    /// <summary>The three lowest formants of a vowel, in Hz.</summary>
    public readonly record struct Vowel(float One, float Two, float Three);

    public static readonly Vowel A = new(750f, 1250f, 2500f);
    public static readonly Vowel E = new(480f, 1850f, 2550f);
    public static readonly Vowel O = new(470f, 850f, 2450f);
    public static readonly Vowel U = new(330f, 750f, 2300f);
    public static readonly Vowel I = new(300f, 2200f, 2950f);

    /// <summary>Share of each cycle in which the vocal folds are open.</summary>
    const float Open = 0.6f;

    /// <param name="offset">Seconds before the first syllable.</param>
    public static float[] Sing(Syllable[] melody, float hertz, float seconds, float offset, Random random)
    {
        const int rate = SoundMixer.SampleRate;
        var samples = new float[(int)(seconds * rate)];
        var (phase, drift, breath) = (0f, 0f, 0f);
        Span<Resonance> mouth = stackalloc Resonance[3];
        for (var i = 0; i < samples.Length; i++)
        {
            var t = (float)i / rate - offset;
            var voice = 0f;
            foreach (var one in melody)
            {
                if (t < one.Start || t >= one.End)
                    continue;
                var share = (t - one.Start) / (one.End - one.Start);
                // No voice holds its pitch perfectly.
                drift += (random.NextSingle() - 0.5f) * 0.0012f - drift * 0.0005f;
                phase += hertz * (one.FirstPitch + (one.LastPitch - one.FirstPitch) * share) * (1f + drift) / rate;
                phase -= MathF.Floor(phase);
                breath += (random.NextSingle() * 2f - 1f - breath) * 0.5f;
                // The vocal folds open slowly and close abruptly. The constant removes the DC offset.
                var buzz = (phase < Open ? MathF.Sin(MathF.PI * phase / Open) * phase : 0f) - Open * Open / MathF.PI;
                var loud = MathF.Min(1f, MathF.Min((t - one.Start) / 0.02f, (one.End - t) / 0.05f)) * one.Loudness;
                var source = (buzz + breath * 0.06f) * loud;
                voice =
                    mouth[0].Pass(source, Between(one.First.One, one.Last.One, share), 90f)
                    + 0.75f * mouth[1].Pass(source, Between(one.First.Two, one.Last.Two, share), 130f)
                    + 0.35f * mouth[2].Pass(source, Between(one.First.Three, one.Last.Three, share), 190f);
            }
            samples[i] = voice;
        }
        return samples;
    }

    static float Between(float from, float to, float share) => from + (to - from) * share;

    /// <summary>A band-pass filter.</summary>
    struct Resonance
    {
        float first;
        float second;

        public float Pass(float sample, float hertz, float width)
        {
            const int rate = SoundMixer.SampleRate;
            var radius = MathF.Exp(-MathF.PI * width / rate);
            var now = (1f - radius) * sample * 6f + 2f * radius * MathF.Cos(MathF.Tau * hertz / rate) * first - radius * radius * second;
            second = first;
            first = now;
            return now;
        }
    }
}
