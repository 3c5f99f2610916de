using static ZarnWorld.VoiceSynth;

namespace ZarnWorld;

/// <summary>Many voices at once, none of them intelligible.</summary>
static class CrowdSounds
{
    const float Seconds = 6f;
    static readonly Vowel[] vowels = [A, E, O, U, I];

    /// <summary>Conversations while nothing happens.</summary>
    public static AudioClip Murmur { get; } = Loop("Crowd talks", 31, static (loop, random) =>
        {
            for (var i = 0; i < 46; i++)
            {
                var (melody, at) = (new Syllable[3 + random.Next(5)], 0f);
                for (var s = 0; s < melody.Length; s++)
                {
                    var end = at + 0.09f + random.NextSingle() * 0.12f;
                    var pitch = 1.15f - 0.3f * s / melody.Length + random.NextSingle() * 0.15f;
                    melody[s] = new(
                        at,
                        end,
                        pitch,
                        pitch * 0.95f,
                        RandomVowel(random),
                        RandomVowel(random),
                        0.5f + random.NextSingle() * 0.5f
                    );
                    at = end + random.NextSingle() * 0.04f;
                }
                AddVoice(loop, Sing(melody, 95f + 130f * random.NextSingle(), at, 0f, random), 0.4f + random.NextSingle() * 0.6f, random);
            }
            loop.HighPass(150f).LowPass(2600f).Level(0.05f);
        });

    /// <summary>Long cheers and applause.</summary>
    public static AudioClip Cheers { get; } = Loop("Crowd cheers", 32, static (loop, random) =>
        {
            for (var i = 0; i < 70; i++)
            {
                var (length, peak) = (0.5f + random.NextSingle() * 0.9f, 1.2f + random.NextSingle() * 0.3f);
                Syllable[] melody =
                [
                    new(0f, length * 0.3f, 1f, peak, RandomVowel(random), A),
                    new(length * 0.3f, length, peak, 0.85f, A, O),
                ];
                AddVoice(
                    loop,
                    Sing(melody, 170f + 230f * random.NextSingle(), length, 0f, random),
                    0.4f + random.NextSingle() * 0.6f,
                    random
                );
            }
            var claps = new SoundLoop(loop.Samples.Length);
            for (var hand = 0; hand < 26; hand++)
            {
                var (pause, at) = (0.19f + random.NextSingle() * 0.08f, random.NextSingle());
                for (; at < Seconds; at += pause * (0.95f + random.NextSingle() * 0.1f))
                    Clap(claps.Samples, at, random);
            }
            loop.Level(0.1f).Add(claps.Resonate(1400f, 0.7f).Level(0.045f), 1f);
        });

    static Vowel RandomVowel(Random random) => vowels[random.Next(vowels.Length)];

    static AudioClip Loop(string name, int seed, Action<SoundLoop, Random> fill) => CarLoops.Loop(name, Seconds, length =>
        {
            var loop = new SoundLoop(length);
            fill(loop, new(seed));
            return loop;
        });

    /// <summary>Adds a voice at a random position in the loop. It wraps around at the end.</summary>
    static void AddVoice(SoundLoop loop, float[] voice, float loudness, Random random)
    {
        var start = random.Next(loop.Samples.Length);
        for (var i = 0; i < voice.Length; i++)
            loop.Samples[(start + i) % loop.Samples.Length] += voice[i] * loudness;
    }

    static void Clap(float[] samples, float at, Random random)
    {
        const float fades = 0.004f * SoundLoop.Rate;
        var start = (int)(at * SoundLoop.Rate);
        for (var i = 0; i < fades * 5f; i++)
            samples[(start + i) % samples.Length] += (random.NextSingle() * 2f - 1f) * MathF.Exp(-i / fades);
    }
}
