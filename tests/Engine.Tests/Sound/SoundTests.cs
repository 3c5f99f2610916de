using System.Numerics;

namespace EngineTests;

public sealed class SoundTests : IDisposable
{
    const float Frame = 1f / 60f;

    readonly TestGame test = new();
    Game game => test.Game;

    public SoundTests()
    {
        new SceneObject("Ears").AddComponent<AudioListener>();
    }

    public void Dispose() => test.Dispose();

    static AudioClip Tone(float hertz, float seconds, int cycles = 1) =>
        new(
            "Tone",
            [
                .. Enumerable
                    .Range(0, (int)(seconds * SoundMixer.SampleRate))
                    .Select(i => MathF.Sin(MathF.Tau * hertz * i / SoundMixer.SampleRate)),
            ]
        )
        {
            Cycles = cycles,
        };

    static AudioSource Source(AudioClip clip, Vector3 position, Action<AudioSource>? setUp = null)
    {
        var holder = new SceneObject("Source");
        holder.Transform.Position = position;
        return holder.AddComponent<AudioSource>(s =>
        {
            s.Clip = clip;
            s.Loops = true;
            s.SpatialBlend = 1f;
            s.PlaysOnStart = true;
            setUp?.Invoke(s);
        });
    }

    /// <summary>Peak of each channel after the first tenth of a second, and how often the left one crosses zero upward.</summary>
    (float Left, float Right, int Waves) Hear(float seconds = 0.5f, Action? eachFrame = null)
    {
        var samples = Record(seconds, eachFrame);
        float left = 0f;
        float right = 0f;
        var waves = 0;
        for (var i = 0; i + 3 < samples.Length; i += 2)
        {
            left = MathF.Max(left, MathF.Abs(samples[i]));
            right = MathF.Max(right, MathF.Abs(samples[i + 1]));
            if (samples[i] <= 0f && samples[i + 2] > 0f)
                waves++;
        }
        return (left, right, waves);
    }

    float[] Record(float seconds, Action? eachFrame = null)
    {
        var path = Path.Combine(test.Folder, "heard.wav");
        game.Sound.Record(path, seconds);
        for (var t = 0f; t < seconds + Frame; t += Frame)
        {
            eachFrame?.Invoke();
            game.Frame(Frame);
        }
        var file = File.ReadAllBytes(path);
        return [.. Enumerable.Range(0, (file.Length - 44) / 2).Select(i => BitConverter.ToInt16(file, 44 + i * 2) / 32767f).Skip(9600)];
    }

    [Fact]
    public void A_room_has_reverb_and_the_open_air_does_not()
    {
        AudioClip Blow() => new("Blow", [.. Enumerable.Range(0, 960).Select(i => 0.9f * MathF.Sin(i * 0.13f) * (1f - i / 960f))]);
        const int second = 2 * SoundMixer.SampleRate;
        float LoudnessAt(float[] heard, float seconds) =>
            MathF.Sqrt(heard.Skip((int)(seconds * second)).Take(second / 20).Average(static sample => sample * sample));

        // The recording's first tenth of a second is cut off.
        var source = Source(Blow(), new(0f, 0f, 2f), s => s.Loops = false);
        Assert.All(Record(1f), static sample => Assert.Equal(0f, sample));
        new SceneObject("Tunnel").AddComponent<ReverbZone>(r => (r.MinDistance, r.MaxDistance, r.Seconds) = (10f, 12f, 1f));
        source.Play();
        var heard = Record(1.6f);
        var fallsDecibels = 20f * MathF.Log10(LoudnessAt(heard, 0.05f) / LoudnessAt(heard, 0.45f));
        Assert.InRange(60f * 0.4f / fallsDecibels, 0.7f, 1.2f);
    }

    [Fact]
    public void While_the_game_is_paused_only_the_interface_is_heard()
    {
        Source(Tone(400f, 1f), new(0f, 0f, 1f));
        var click = Source(Tone(400f, 1f), default, s => (s.SpatialBlend, s.PlaysOnStart) = (0f, false));
        Time.Scale = 0f;
        Hear(0.2f);
        Assert.Equal(0f, Hear().Left);
        click.Play();
        Assert.True(Hear().Left > 0.1f);
        click.Stop();
        Time.Scale = 1f;
        Hear(0.2f);
        Assert.True(Hear().Left > 0.1f);
    }

    [Fact]
    public void Position_distance_and_groups_determine_what_each_ear_hears()
    {
        var group = new AudioGroup("Engines");
        var source = Source(Tone(400f, 1f), new(5f, 0f, 0f), s =>
        {
            s.Group = group;
            s.Volume = 0.5f;
            s.MinDistance = 2f;
        });
        var near = Hear();
        Assert.True(near.Right > 3f * near.Left && near.Left > 0.001f, $"{near}");

        source.Transform.Position = new(20f, 0f, 0f);
        game.Frame(Frame);
        Assert.InRange(Hear().Right / near.Right, 0.2f, 0.3f);

        group.IsMuted = true;
        Assert.Equal(0f, Hear().Right);
        Assert.Equal(0, game.Sound.VoiceCount);
        group.IsMuted = false;
        game.Sound.IsOff = true;
        Assert.Equal(0f, Hear().Right);
    }

    [Fact]
    public void Approaching_sounds_are_higher_than_receding_ones()
    {
        var source = Source(Tone(400f, 1f), new(1f, 0f, 60f), s => s.MinDistance = 50f);
        var coming = Hear(0.5f, () => source.Transform.Position -= new Vector3(0f, 0f, 60f * Frame)).Waves;
        source.Transform.Position = new(1f, 0f, 10f);
        var going = Hear(0.5f, () => source.Transform.Position += new Vector3(0f, 0f, 60f * Frame)).Waves;
        Assert.True(coming > going * 1.2f, $"{coming} waves coming, {going} going");
    }

    [Fact]
    public void An_echo_repeats_after_its_delay()
    {
        var call = Tone(400f, 1f).Samples;
        Array.Clear(call, SoundMixer.SampleRate / 5, call.Length - SoundMixer.SampleRate / 5);
        var source = Source(new AudioClip("Call", call), Vector3.Zero, s => (s.SpatialBlend, s.Loops) = (0f, false));
        Assert.Equal(0f, Later());
        source.SceneObject.AddComponent<EchoFilter>(e => (e.Delay, e.Decay) = (0.3f, 0.5f));
        source.Play();
        Assert.InRange(Later(), 0.3f, 0.6f);

        // From 0.35 to 0.45 seconds, when the call itself is over.
        float Later() => Record(0.6f).Skip(SoundMixer.SampleRate / 2).Take(SoundMixer.SampleRate / 5).Max();
    }

    [Fact]
    public void Filters_remove_their_frequencies()
    {
        var source = Source(Tone(4000f, 1f), Vector3.Zero, s => s.SpatialBlend = 0f);
        source.SceneObject.AddComponent<LowPassFilter>(f => f.Cutoff = 400f);
        Assert.InRange(Hear().Left, 0f, 0.05f);
        source.SceneObject.GetComponent<LowPassFilter>()!.Cutoff = 20000f;
        Assert.InRange(Hear().Left, 0.6f, 1f);
    }

    [Fact]
    public void A_filter_on_the_listener_affects_the_world_but_not_the_interface()
    {
        game.Sound.Listener!.SceneObject.AddComponent<LowPassFilter>(f => f.Cutoff = 400f);
        var source = Source(Tone(4000f, 1f), Vector3.Zero);
        Assert.InRange(Hear().Left, 0f, 0.05f);
        source.SpatialBlend = 0f;
        Assert.InRange(Hear().Left, 0.6f, 1f);
    }

    [Fact]
    public void Consecutive_clips_play_without_a_gap()
    {
        const int rate = SoundMixer.SampleRate / 2;
        const int piece = rate / 7;
        const int pieces = 6;
        var whole = Tone(97f, 2f).Samples;
        float[] Cut(int number) => [.. whole.Skip(number * piece).Take(piece).SelectMany(static sample => new[] { sample, sample })];
        AudioClip Clip(int number) => new($"Piece {number}", piece, () => Cut(number), channels: 2, sampleRate: rate);

        var last = 0;
        var source = Source(Clip(0), default, static s => s.SpatialBlend = 0f);
        var heard = Record(0.8f, () =>
        {
            if (!source.Next)
                source.Next = Clip(++last);
        });
        Assert.InRange(last, pieces - 1, pieces);
        // No sample is missing, repeated, or held: as in any pure tone, each one follows from the two before it.
        var turn = 2f * MathF.Cos(MathF.Tau * 97f / SoundMixer.SampleRate);
        for (var i = 8; i < heard.Length; i += 2)
            Assert.Equal(turn * heard[i - 4] - heard[i - 8], heard[i], 0.002f);
    }

    [Fact]
    public void A_starting_filter_does_not_click()
    {
        var source = Source(new("Pressure", [.. Enumerable.Repeat(0.5f, SoundMixer.SampleRate)]), default, s => s.SpatialBlend = 0f);
        var filter = source.SceneObject.AddComponent<LowPassFilter>();
        var frames = 0;
        var heard = Record(0.6f, () => filter.Cutoff = ++frames > 20 ? 15000f : 22000f);
        Assert.All(heard, x => Assert.Equal(heard[0], x, 0.005f));
    }

    [Fact]
    public void Without_a_sound_device_a_clip_ends_by_game_time()
    {
        var source = Source(Tone(400f, 0.2f), Vector3.Zero, s => s.Loops = false);
        for (var i = 0; i < 11; i++)
            game.Frame(Frame);
        Assert.True(source.IsPlaying);
        for (var i = 0; i < 3; i++)
            game.Frame(Frame);
        Assert.False(source.IsPlaying);

        source.PlayOnce(Tone(400f, 0.1f));
        game.Frame(Frame);
        Assert.Equal(1, game.Sound.VoiceCount);
        for (var i = 0; i < 7; i++)
            game.Frame(Frame);
        Assert.Equal(0, game.Sound.VoiceCount);
    }

    [Fact]
    public void Loops_of_one_beat_stay_in_step_wherever_they_begin()
    {
        var clip = Tone(100f, 0.5f, cycles: 50);
        Source(clip, Vector3.Zero, s => (s.SpatialBlend, s.Volume, s.Beat) = (0f, 0.3f, 5));
        game.Frame(Frame * 0.3f); // half a wave
        Source(clip, Vector3.Zero, s => (s.SpatialBlend, s.Volume, s.Beat) = (0f, 0.3f, 5));
        Assert.InRange(Hear().Left, 0.58f, 0.62f);
    }

    [Fact]
    public void A_paused_source_keeps_its_position_while_disabled()
    {
        var source = Source(Tone(400f, 1f), Vector3.Zero);
        for (var i = 0; i < 12; i++)
            game.Frame(Frame);
        source.Pause();
        source.Enabled = false;
        game.Frame(Frame);
        source.PlaysOnStart = false;
        source.Enabled = true;
        source.UnPause();
        Assert.InRange(source.PlayTime, 0.19f, 0.21f);
        source.Play();
        Assert.Equal(0f, source.PlayTime);
    }
}
