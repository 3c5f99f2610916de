namespace ZarnWorld;

/// <summary>Sounds of the same thing, of which never one follows itself.</summary>
sealed class ClipSet(AudioClip[] clips)
{
    int last = -1;

    public AudioClip Next()
    {
        var next = Game.Random.Next(clips.Length - (last < 0 ? 0 : 1));
        if (last >= 0 && next >= last)
            next++;
        return clips[last = next];
    }

    /// <summary>So that the first one is heard in time.</summary>
    public void Load()
    {
        foreach (var clip in clips)
            clip.Load();
    }

    public void Unload()
    {
        foreach (var clip in clips)
            clip.Unload();
    }
}
