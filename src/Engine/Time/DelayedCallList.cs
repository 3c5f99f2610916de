namespace ZarnEngine;

/// <summary>Methods to call by name after a time in game seconds.</summary>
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
        entries.Add(new Entry(target, method, interval) { Due = Game.Current.Time.Now + seconds });
    }

    public void Cancel(Component target, string? method)
    {
        foreach (var entry in entries)
            if (ReferenceEquals(entry.Target, target) && (method is null || entry.Method == method)) entry.IsOver = true;
    }

    public void Run()
    {
        var time = Game.Current.Time;
        var count = entries.Count; // Calls added during the run wait for the next frame.
        for (var i = 0; i < count; i++)
        {
            var entry = entries[i];
            if (entry.IsOver || entry.Target.IsDestroyed || !time.HasCome(entry.Due)) continue;
            if (entry.Interval > 0f) entry.Due += entry.Interval;
            else entry.IsOver = true;
            try { MethodsByName.Call(entry.Target, entry.Method); }
            catch (Exception e) { Log.Exception(e, entry.Target); }
        }
        entries.RemoveAll(static e => e.IsOver);
    }

    sealed class Entry(Component target, string method, float interval)
    {
        public readonly Component Target = target;
        public readonly string Method = method;
        public readonly float Interval = interval;
        public double Due;
        public bool IsOver;
    }
}
