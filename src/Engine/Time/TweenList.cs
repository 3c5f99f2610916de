namespace ZarnEngine;

/// <summary>All playing tweens, advanced once per frame.</summary>
sealed class TweenList
{
    readonly List<Tween> playing = [];

    public int Count => playing.Count(t => !t.IsDone);

    public void Add(Tween tween)
    {
        if (!playing.Contains(tween))
            playing.Add(tween);
    }

    public int Stop(object? target)
    {
        var stopped = 0;
        foreach (var tween in playing)
        {
            if (tween.IsDone || target is not null && !ReferenceEquals(tween.Target, target))
                continue;
            tween.Stop();
            stopped++;
        }
        return stopped;
    }

    public void Run()
    {
        var count = playing.Count;
        for (var i = 0; i < count; i++)
        {
            if (playing[i].IsDone)
                continue;
            try
            {
                playing[i].Advance(Time.Delta, Time.UnscaledDelta);
            }
            catch (Exception e)
            {
                playing[i].Stop();
                Log.Exception(e, playing[i].Target as EngineObject);
            }
        }
        playing.RemoveAll(static t => t.IsDone);
    }
}
