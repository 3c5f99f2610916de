namespace ZarnEngine;

/// <summary>
/// The listeners of a signal. They may be added or removed during a call, which still reaches exactly those that were there at its start.
/// The list is copied only after a change.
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
