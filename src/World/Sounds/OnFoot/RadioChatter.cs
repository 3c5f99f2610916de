namespace ZarnWorld;

/// <summary>Voices without words from a radio. Somebody calls now and then, and sometimes gets an answer.</summary>
public sealed class RadioChatter : Component
{
    const float MinPause = 4f;
    const float MaxPause = 11f;
    const float AnswerSeconds = 1.1f;
    const float AnswerChance = 0.6f;
    const float Reach = 28f;

    [Authored]
    public AudioSource Speaker = null!;

    [Runtime]
    float wait;

    [Runtime]
    bool isAnswered = true;

    [Runtime]
    int caller;

    protected override void OnEnabled() => wait = Pause();

    static float Pause() => MinPause + (MaxPause - MinPause) * Game.Random.NextSingle();

    protected override void OnFrame()
    {
        wait -= Time.Delta;
        if (wait > 0f)
            return;
        if (isAnswered)
            caller = Game.Random.Next(FighterVoices.VoiceCount);
        else
            caller++;
        var calls = FighterVoices.RadioCalls(caller);
        Speaker.PlayOnce(calls[Game.Random.Next(calls.Count)]);
        isAnswered = !isAnswered || Game.Random.NextSingle() > AnswerChance;
        wait = isAnswered ? Pause() : AnswerSeconds;
    }

    public static RadioChatter Add(Transform parent)
    {
        var radio = new SceneObject("Radio", parent);
        var speaker = radio.AddComponent<AudioSource>(s =>
        {
            s.Volume = 0.5f;
            s.SpatialBlend = 1f;
            s.MinDistance = 2.5f;
            s.MaxDistance = Reach;
        });
        return radio.AddComponent<RadioChatter>(r => r.Speaker = speaker);
    }
}
