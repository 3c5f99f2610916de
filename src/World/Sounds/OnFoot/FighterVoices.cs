using static ZarnWorld.VoiceSynth;

namespace ZarnWorld;

/// <summary>
/// Voices without words: a buzz through changing vowels, with a melody for each shout. When fighters report or call for backup, they sound
/// as if over a radio.
/// </summary>
public static class FighterVoices
{
    /// <summary>Pitch of the four voices, in Hz.</summary>
    static readonly float[] pitches = [112f, 128f, 146f, 166f];

    /// <summary>A rising shout: something is wrong.</summary>
    static readonly Syllable[] alert = [new(0f, 0.13f, 1f, 1.08f, E, E, 0.8f), new(0.15f, 0.42f, 1.15f, 1.75f, O, A)];

    static readonly Syllable[] fear = [new(0f, 0.12f, 1.7f, 2f, A, A), new(0.15f, 0.55f, 2.1f, 1.7f, A, E)];

    /// <summary>Three even, falling syllables, like a report.</summary>
    static readonly Syllable[] copCall =
    [
        new(0f, 0.2f, 1f, 1f, A, O),
        new(0.24f, 0.4f, 1.1f, 1f, I, E),
        new(0.44f, 0.68f, 1f, 0.85f, O, U),
    ];

    /// <summary>Two short syllables and a long rising one, which call others to come.</summary>
    static readonly Syllable[] backupCall =
    [
        new(0f, 0.09f, 1.1f, 1.1f, E, E),
        new(0.13f, 0.22f, 1.1f, 1.1f, E, E),
        new(0.27f, 0.66f, 1.1f, 1.8f, O, A),
    ];

    /// <summary>Two short calls.</summary>
    static readonly Syllable[] coverSwitch = [new(0f, 0.13f, 1.35f, 1.3f, O, O), new(0.21f, 0.34f, 1.35f, 1.3f, O, O)];

    /// <summary>A long, falling shout.</summary>
    static readonly Syllable[] assault = [new(0f, 0.7f, 1.9f, 1f, A, O, 1.15f)];

    const int Versions = 2;

    public static int VoiceCount => pitches.Length;

    /// <summary>Returns the calls that can be heard from a radio.</summary>
    /// <param name="voice">Any number; selects one of the voices.</param>
    public static IReadOnlyList<AudioClip> RadioCalls(int voice) =>
        [.. Cries("Cop call", voice, copCall, isByRadio: true), .. Cries("Backup call", voice, backupCall, isByRadio: true)];

    /// <param name="voice">Any number; selects one of the voices.</param>
    public static void Give(AISounds sounds, int voice)
    {
        sounds.Alert = Cries("Alert", voice, alert);
        sounds.Fear = Cries("Fear", voice, fear);
        sounds.CopCall = Cries("Cop call", voice, copCall, isByRadio: true);
        sounds.BackupCall = Cries("Backup call", voice, backupCall, isByRadio: true);
        sounds.CoverSwitch = Cries("Cover switch", voice, coverSwitch);
        sounds.Assault = Cries("Assault", voice, assault);
    }

    static readonly Dictionary<(string, int), AudioClip[]> made = [];

    static AudioClip[] Cries(string name, int voice, Syllable[] melody, bool isByRadio = false)
    {
        voice %= pitches.Length;
        if (made.TryGetValue((name, voice), out var known))
            return known;
        return made[(name, voice)] = [
            .. Enumerable
                .Range(0, Versions)
                .Select(version =>
                {
                    var seconds = melody[^1].End + (isByRadio ? 0.2f : 0.08f);
                    return new AudioClip($"{name} {voice + 1}{(char)('a' + version)}", (int)(seconds * SoundMixer.SampleRate), () =>
                        Sing(melody, pitches[voice] * (1f + 0.05f * version), seconds, isByRadio, voice * 10 + version)
                    );
                }),
        ];
    }

    static float[] Sing(Syllable[] melody, float hertz, float seconds, bool isByRadio, int seed)
    {
        const float click = 0.05f;
        var random = new Random(seed);
        var samples = VoiceSynth.Sing(melody, hertz, seconds, isByRadio ? click + 0.02f : 0f, random);
        if (isByRadio)
            SendByRadio(samples, click, random);
        var peak = 1e-6f;
        foreach (var sample in samples)
            peak = MathF.Max(peak, MathF.Abs(sample));
        for (var i = 0; i < samples.Length; i++)
            samples[i] *= 0.8f / peak;
        return samples;
    }

    /// <summary>Makes a voice sound like a radio: a narrow frequency range, distortion, and a click at both ends.</summary>
    static void SendByRadio(float[] samples, float click, Random random)
    {
        const int rate = SoundMixer.SampleRate;
        var (low, lower, peak) = (0f, 0f, 1e-6f);
        foreach (var sample in samples)
            peak = MathF.Max(peak, MathF.Abs(sample));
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
}
