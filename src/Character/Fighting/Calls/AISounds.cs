namespace ZarnCharacter;

/// <summary>
/// What he cries. A whole group is alarmed in one frame: one voice speaks at a time, and what comes too late isn't said any more.
/// </summary>
public sealed class AISounds : AIBase
{
    /// <summary>Seconds between two cries of anybody, and that somebody waits for his turn.</summary>
    const float Spacing = 0.6f,
        Patience = 1.5f;

    static float nextVoice;
    static Game? spokenIn;

    public AudioClip[] Alert = [],
        Fear = [],
        CopCall = [],
        BackupCall = [],
        CoverSwitch = [],
        Assault = [];

    /// <summary>Metres.</summary>
    public float Distance = 60f;

    [Runtime]
    AudioSource? voice;

    [Runtime]
    AudioClip[]? wanted;

    [Runtime]
    float waited;

    /// <summary>The first cry must be there in time.</summary>
    protected override void OnEnabled()
    {
        foreach (var cry in (ReadOnlySpan<AudioClip[]>)[Alert, Fear, CopCall, BackupCall, CoverSwitch, Assault])
        foreach (var clip in cry)
            clip.Load();
    }

    protected override void OnDisabled()
    {
        foreach (var cry in (ReadOnlySpan<AudioClip[]>)[Alert, Fear, CopCall, BackupCall, CoverSwitch, Assault])
        foreach (var clip in cry)
            clip.Unload();
    }

    public void OnAlerted() => Say(Alert);

    public void OnScared() => Say(Fear);

    public void OnCopCall() => Say(CopCall);

    public void OnBackupCall() => Say(BackupCall);

    public void OnCoverSwitch() => Say(CoverSwitch);

    public void OnAssaultStart() => Say(Assault);

    AudioSource Voice =>
        voice.Alive()
        ?? (voice = SceneObject.AddComponent<AudioSource>(s => (s.SpatialBlend, s.MinDistance, s.MaxDistance) = (1f, 4f, Distance)));

    void Say(AudioClip[] cry)
    {
        if (cry.Length > 0)
            (wanted, waited) = (cry, 0f);
    }

    protected override void Think()
    {
        if (wanted is null)
            return;
        if (!ReferenceEquals(spokenIn, Game.Current))
            (spokenIn, nextVoice) = (Game.Current, 0f);
        if ((waited += Time.Delta) > Patience)
            wanted = null;
        else if (Time.Now >= nextVoice)
        {
            var clip = wanted[Game.Random.Next(wanted.Length)];
            nextVoice = Time.Now + clip.Seconds + Spacing;
            wanted = null;
            Voice.PlayOnce(clip);
        }
    }
}
