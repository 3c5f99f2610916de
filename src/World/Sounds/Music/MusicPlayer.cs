namespace ZarnWorld;

/// <summary>Plays a piece on its object's source: while one phrase sounds the next is made, so only these take memory.</summary>
public sealed class MusicPlayer : Component
{
    [Authored]
    public Piece Piece = null!;

    /// <summary>Begins anew each time; else with the phrase in which it was broken off.</summary>
    public bool StartsOver;
    public bool PlaysAtOnce;

    [Runtime]
    AudioSource source = null!;

    [Runtime]
    AudioClip first = null!;

    /// <summary>The last one asked for.</summary>
    [Runtime]
    int phrase;

    protected override void OnCreated()
    {
        source = GetComponent<AudioSource>()!;
        (source.Clip, source.Loops) = (first = Piece.Play(0), true);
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
            (phrase, source.Clip, source.Next) = (0, first, null);
    }
}
