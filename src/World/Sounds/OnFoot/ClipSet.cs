namespace ZarnWorld;

/// <summary>Variations of a sound. None plays twice in a row.</summary>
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

    /// <summary>Loads the clips in advance, so that the first one plays on time.</summary>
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
