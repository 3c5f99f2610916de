namespace ZarnEngine;

/// <summary>
/// Who hears a signal. A round that runs goes on with those who were there at its start, whoever comes or goes; only after a
/// change does it need a new list.
/// </summary>
sealed class Listeners<T>
{
    readonly List<T> all = [];

    [Runtime]
    T[]? now;

    public ReadOnlySpan<T> Now => now ??= [.. all];

    public void Add(T listener)
    {
        all.Add(listener);
        now = null;
    }

    public void Remove(T listener)
    {
        if (all.Remove(listener))
            now = null;
    }

    public void Clear()
    {
        all.Clear();
        now = null;
    }
}
