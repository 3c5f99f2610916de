namespace ZarnWorld;

/// <summary>Sounds of other cars in traffic.</summary>
public static class TrafficSounds
{
    /// <summary>Tires on asphalt, with a small engine.</summary>
    public static AudioClip Passing()
    {
        const int length = SoundLoop.Rate * 3;
        return new(
            "Passing car",
            SoundLoop
                .Noise(length, seed: 61)
                .LowPass(950f)
                .HighPass(90f)
                .Mix(SoundLoop.Tones(length, drift: 1.5f, 64f, 96f, 128f, 192f).Shape(SoundLoop.Drift(length, 7, 0.2f)), 0.7f)
                .Level(0.2f)
                .Samples
        );
    }

    /// <summary>A horn with two notes a third apart, pressed twice.</summary>
    public static AudioClip Horn()
    {
        const int rate = SoundMixer.SampleRate;
        const float change = 0.014f; // In seconds.
        const float loudness = 0.4f;
        var samples = new float[rate];
        foreach (var (from, to) in ((float, float)[])[(0f, 0.2f), (0.34f, 0.95f)])
            for (var i = (int)(from * rate); i < (int)(to * rate); i++)
            {
                var time = (float)i / rate;
                var discs = 0f;
                for (var partial = 1; partial <= 6; partial++)
                    discs += (MathF.Sin(MathF.Tau * 415f * partial * time) + MathF.Sin(MathF.Tau * 523f * partial * time)) / partial;
                samples[i] = loudness * MathF.Tanh(discs * 0.7f) * Math.Clamp(MathF.Min(time - from, to - time) / change, 0f, 1f);
            }
        return new("Horn", samples);
    }
}
