namespace ZarnStudios;

/// <summary>
/// The handlers of one event, in the order of adding. A raise walks from the newest to the oldest over the live list:
/// what is added during it waits for the next raise, what is removed is no longer called, all others are called once.
/// </summary>
public abstract class EventHandlers<THandler>(string name) : IEvent(name), ISignal<THandler>
    where THandler : Delegate
{
    readonly List<THandler?> subscribers = [];

    /// <summary>Where each running raise stands; a handler may raise the same event again.</summary>
    readonly List<int> walks = [];

    void ISignal<THandler>.AddListener(THandler listener) => Add(listener);

    void ISignal<THandler>.RemoveListener(THandler listener) => Remove(listener);

    protected void Add(THandler? handler)
    {
        DoubleSubscriptionCheck(handler);
        subscribers.Add(handler);
    }

    /// <summary>The oldest equal one.</summary>
    protected void Remove(THandler? handler)
    {
        EmptySubscriptionCheck(handler);
        var index = subscribers.IndexOf(handler);
        if (index < 0)
            return;
        subscribers.RemoveAt(index);
        for (var i = 0; i < walks.Count; i++)
            if (index < walks[i])
                walks[i]--;
    }

    protected int BeginWalk()
    {
        walks.Add(subscribers.Count);
        return walks.Count - 1;
    }

    protected bool Next(int walk, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out THandler? handler)
    {
        handler = null;
        while (handler is null && walks[walk] > 0)
            handler = subscribers[--walks[walk]];
        return handler is not null;
    }

    protected void EndWalk(int walk) => walks.RemoveAt(walk);

    void DoubleSubscriptionCheck(THandler? handler)
    {
        if (subscribers.Contains(handler))
            ThrowSubscribeException();
    }

    void EmptySubscriptionCheck(THandler? handler)
    {
        if (!subscribers.Contains(handler))
            ThrowSubscribeEmptyException();
    }
}
