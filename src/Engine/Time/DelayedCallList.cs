using System.Runtime.InteropServices;

namespace ZarnEngine;

/// <summary>Calls of components after a delay in game time.</summary>
sealed class DelayedCallList
{
    readonly List<Entry> entries = [];

    public void Add(Component owner, Action call, float seconds, float interval) =>
        entries.Add(new(owner, call, interval, Game.Current.Time.Now + seconds));

    public void Cancel(Component owner, Action? call)
    {
        foreach (ref var entry in CollectionsMarshal.AsSpan(entries))
            if (ReferenceEquals(entry.Owner, owner) && (call is null || entry.Call == call))
                entry.IsOver = true;
    }

    public void Run()
    {
        var time = Game.Current.Time;
        var count = entries.Count; // Calls added during the run wait for the next frame.
        for (var i = 0; i < count; i++)
        {
            var entry = entries[i];
            if (entry.IsOver || entry.Owner.IsDestroyed || !time.IsDue(entry.Due))
                continue;
            // Update the entry before the call, which may cancel it or add others.
            entries[i] = entry.Interval > 0f ? entry with { Due = entry.Due + entry.Interval } : entry with { IsOver = true };
            try
            {
                entry.Call();
            }
            catch (Exception e)
            {
                Log.Exception(e, entry.Owner);
            }
        }
        entries.RemoveAll(static e => e.IsOver);
    }

    record struct Entry(Component Owner, Action Call, float Interval, double Due, bool IsOver = false);
}
