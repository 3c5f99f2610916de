using System.Runtime.InteropServices;

namespace ZarnEngine;

/// <summary>Calls methods by name after a delay in game time.</summary>
sealed class DelayedCallList
{
    readonly List<Entry> entries = [];

    public void Add(Component target, string method, float seconds, float interval)
    {
        if (!MethodsByName.Exists(target.GetType(), method))
        {
            Log.Error($"{target.GetType().Name} has no method \"{method}\" without arguments.");
            return;
        }
        entries.Add(new(target, method, interval, Game.Current.Time.Now + seconds));
    }

    public void Cancel(Component target, string? method)
    {
        foreach (ref var entry in CollectionsMarshal.AsSpan(entries))
            if (ReferenceEquals(entry.Target, target) && (method is null || entry.Method == method))
                entry.IsOver = true;
    }

    public void Run()
    {
        var time = Game.Current.Time;
        var count = entries.Count; // Calls added during the run wait for the next frame.
        for (var i = 0; i < count; i++)
        {
            var entry = entries[i];
            if (entry.IsOver || entry.Target.IsDestroyed || !time.IsDue(entry.Due))
                continue;
            // Update the entry before the call, which may cancel it or add others.
            entries[i] = entry.Interval > 0f ? entry with { Due = entry.Due + entry.Interval } : entry with { IsOver = true };
            try
            {
                MethodsByName.Call(entry.Target, entry.Method);
            }
            catch (Exception e)
            {
                Log.Exception(e, entry.Target);
            }
        }
        entries.RemoveAll(static e => e.IsOver);
    }

    record struct Entry(Component Target, string Method, float Interval, double Due, bool IsOver = false);
}
