namespace ZarnEngine;

/// <summary>
/// The listeners of a signal. Adding or removing one during a call takes effect at the next call. The list is copied only after a change.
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
