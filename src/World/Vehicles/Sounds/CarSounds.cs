namespace ZarnWorld;

/// <summary>The single sounds of cars, made when a car first needs them.</summary>
static class CarSounds
{
    /// <summary>The starter turns for half of it, then the engine has caught.</summary>
    public static AudioClip Starter => Once("Starter", 1f, s =>
    {
        for (var i = 0; i < 6; i++)
            s.Tone(i * 0.08f, 0.11f, 118f + i * 4f, 0.35f, Wave.Saw, bend: 0.8f).Noise(i * 0.08f, 0.08f, 2200f, 900f, 0.3f, attack: 0.02f);
        s.Noise(0.48f, 0.5f, 900f, 200f, 0.9f, attack: 0.03f).Tone(0.48f, 0.4f, 70f, 0.5f, Wave.Saw, attack: 0.03f);
    });

    static AudioClip Once(string name, float seconds, Action<Synth> lay) => new(name, (int)(seconds * SoundMixer.SampleRate), () =>
    {
        var synth = new Synth(seconds);
        lay(synth);
        return synth.ToSamples();
    });
}
