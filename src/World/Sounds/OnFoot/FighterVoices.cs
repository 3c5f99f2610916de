namespace ZarnWorld;

/// <summary>Voices without words: a buzz through moving vowels, with a melody for each cry. Calls for help sound as through a radio.
/// </summary>
public static class FighterVoices
{
    /// <summary>Hz of the four throats.</summary>
    static readonly float[] throats = [112f, 128f, 146f, 166f];

    /// <summary>One syllable: when it begins and ends, its pitch from first to last as factors, and its vowels.</summary>
    readonly record struct Syllable(float Start, float End, float From, float To, Vowel First, Vowel Last, float Loudness = 1f);

    /// <summary>The three lowest resonances of a mouth, Hz.</summary>
    readonly record struct Vowel(float One, float Two, float Three);

    static readonly Vowel A = new(750f, 1250f, 2500f), E = new(480f, 1850f, 2550f), O = new(470f, 850f, 2450f),
        U = new(330f, 750f, 2300f), I = new(300f, 2200f, 2950f);

    /// <summary>Rises: something is wrong.</summary>
    static readonly Syllable[] alert = [new(0f, 0.13f, 1f, 1.08f, E, E, 0.8f), new(0.15f, 0.42f, 1.15f, 1.75f, O, A)];
    static readonly Syllable[] fear = [new(0f, 0.12f, 1.7f, 2f, A, A), new(0.15f, 0.55f, 2.1f, 1.7f, A, E)];
    static readonly Syllable[] copCall = [new(0f, 0.2f, 1f, 1f, A, O),
        new(0.24f, 0.4f, 1.1f, 1f, I, E), new(0.44f, 0.68f, 1f, 0.85f, O, U)];
    static readonly Syllable[] backupCall = [new(0f, 0.16f, 1.12f, 1.12f, E, I), new(0.19f, 0.34f, 1.12f, 1.12f, A, A),
        new(0.37f, 0.64f, 1.3f, 0.95f, O, A)];
    /// <summary>Two short calls.</summary>
    static readonly Syllable[] coverSwitch = [new(0f, 0.13f, 1.35f, 1.3f, O, O), new(0.21f, 0.34f, 1.35f, 1.3f, O, O)];
    /// <summary>Long, and falls.</summary>
    static readonly Syllable[] assault = [new(0f, 0.7f, 1.9f, 1f, A, O, 1.15f)];

    const int Versions = 2;

    public static int Throats => throats.Length;

    /// <summary>What one hears from a radio.</summary>
    /// <param name="throat">Any number: each belongs to one of the throats.</param>
    public static IReadOnlyList<AudioClip> RadioCalls(int throat) =>
        [.. Cries("Cop call", throat, copCall, isByRadio: true), .. Cries("Backup call", throat, backupCall, isByRadio: true)];

    /// <param name="throat">0 to 3.</param>
    public static void Give(AISounds sounds, int throat)
    {
        sounds.Alert = Cries("Alert", throat, alert);
        sounds.Fear = Cries("Fear", throat, fear);
        sounds.CopCall = Cries("Cop call", throat, copCall, isByRadio: true);
        sounds.BackupCall = Cries("Backup call", throat, backupCall, isByRadio: true);
        sounds.CoverSwitch = Cries("Cover switch", throat, coverSwitch);
        sounds.Assault = Cries("Assault", throat, assault);
    }

    static readonly Dictionary<(string, int), AudioClip[]> made = [];

    static AudioClip[] Cries(string name, int throat, Syllable[] melody, bool isByRadio = false)
    {
        throat %= throats.Length;
        if (made.TryGetValue((name, throat), out var known)) return known;
        return made[(name, throat)] = [.. Enumerable.Range(0, Versions).Select(version =>
        {
            var seconds = melody[^1].End + (isByRadio ? 0.2f : 0.08f);
            return new AudioClip($"{name} {throat + 1}{(char)('a' + version)}", (int)(seconds * SoundMixer.SampleRate),
                () => Sing(melody, throats[throat] * (1f + 0.05f * version), seconds, isByRadio, throat * 10 + version));
        })];
    }

    static float[] Sing(Syllable[] melody, float hertz, float seconds, bool isByRadio, int seed)
    {
        const int rate = SoundMixer.SampleRate;
        const float click = 0.05f;
        var (samples, random) = (new float[(int)(seconds * rate)], new Random(seed));
        var (phase, drift, breath) = (0f, 0f, 0f);
        Span<Resonance> mouth = stackalloc Resonance[3];
        var offset = isByRadio ? click + 0.02f : 0f;
        for (var i = 0; i < samples.Length; i++)
        {
            var t = (float)i / rate - offset;
            var voice = 0f;
            foreach (var one in melody)
            {
                if (t < one.Start || t >= one.End) continue;
                var share = (t - one.Start) / (one.End - one.Start);
                // No throat holds a pitch quite still.
                drift += (random.NextSingle() - 0.5f) * 0.0012f - drift * 0.0005f;
                phase += hertz * (one.From + (one.To - one.From) * share) * (1f + drift) / rate;
                phase -= MathF.Floor(phase);
                breath += (random.NextSingle() * 2f - 1f - breath) * 0.5f;
                // The folds open slowly and shut at once.
                var buzz = phase < 0.6f ? MathF.Sin(MathF.PI * phase / 0.6f) * phase - 0.22f : -0.22f;
                var loud = MathF.Min(1f, MathF.Min((t - one.Start) / 0.02f, (one.End - t) / 0.05f)) * one.Loudness;
                var source = (buzz + breath * 0.06f) * loud;
                voice = mouth[0].Pass(source, Between(one.First.One, one.Last.One, share), 90f)
                    + 0.75f * mouth[1].Pass(source, Between(one.First.Two, one.Last.Two, share), 130f)
                    + 0.35f * mouth[2].Pass(source, Between(one.First.Three, one.Last.Three, share), 190f);
            }
            samples[i] = voice;
        }
        if (isByRadio) SendByRadio(samples, click, random);
        var peak = 1e-6f;
        foreach (var sample in samples) peak = MathF.Max(peak, MathF.Abs(sample));
        for (var i = 0; i < samples.Length; i++) samples[i] *= 0.8f / peak;
        return samples;
    }

    static float Between(float from, float to, float share) => from + (to - from) * share;

    /// <summary>Narrow and rough, between two clicks.</summary>
    static void SendByRadio(float[] samples, float click, Random random)
    {
        const int rate = SoundMixer.SampleRate;
        var (low, lower, peak) = (0f, 0f, 1e-6f);
        foreach (var sample in samples) peak = MathF.Max(peak, MathF.Abs(sample));
        for (var i = 0; i < samples.Length; i++)
        {
            low += (samples[i] / peak - low) * 0.33f;
            lower += (low - lower) * 0.055f;
            samples[i] = 0.6f * MathF.Tanh((low - lower) * 4f) + 0.03f * (random.NextSingle() - 0.5f);
        }
        foreach (var start in (ReadOnlySpan<int>)[0, samples.Length - (int)(click * rate)])
            for (var i = 0; i < (int)(click * rate); i++)
                samples[start + i] += 0.7f * (random.NextSingle() - 0.5f) * MathF.Exp(-i / (0.006f * rate));
    }

    /// <summary>Lets one band of frequencies through.</summary>
    struct Resonance
    {
        float first, second;

        public float Pass(float sample, float hertz, float width)
        {
            const int rate = SoundMixer.SampleRate;
            var radius = MathF.Exp(-MathF.PI * width / rate);
            var now = (1f - radius) * sample * 6f + 2f * radius * MathF.Cos(MathF.Tau * hertz / rate) * first - radius * radius * second;
            (second, first) = (first, now);
            return now;
        }
    }
}
