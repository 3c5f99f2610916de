namespace ZarnWorld;

/// <summary>
/// Plays a piece on the audio source of its object. To save memory, each phrase is generated while the previous one plays.
/// </summary>
public sealed class MusicPlayer : Component
{
    [Authored]
    public Piece Piece = null!;

    /// <summary>
    /// Whether the piece starts from the beginning each time. Otherwise it resumes with the phrase in which it was interrupted.
    /// </summary>
    public bool StartsOver;

    public bool PlaysAtOnce;

    [Runtime]
    AudioSource source = null!;

    [Runtime]
    AudioClip first = null!;

    /// <summary>The last phrase that was requested.</summary>
    [Runtime]
    int phrase;

    protected override void OnCreated()
    {
        source = GetComponent<AudioSource>()!;
        source.Clip = first = Piece.Play(0);
        source.Loops = true;
        first.Load();
        if (PlaysAtOnce)
            source.Play();
    }

    protected override void OnFrame()
    {
        if (source.IsPlaying)
        {
            if (!source.Next)
                source.Next = Piece.Play(++phrase);
        }
        else if (StartsOver && phrase > 0)
        {
            phrase = 0;
            source.Clip = first;
            source.Next = null;
        }
    }
}
