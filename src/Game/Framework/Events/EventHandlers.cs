namespace ZarnStudios;

/// <summary>
/// Handlers of an event, called from the newest to the oldest. A handler that's added during a call is first called the next time. One
/// that's removed during a call isn't called anymore.
/// </summary>
public abstract class EventHandlers<THandler>(string name) : IEvent(name), ISignal<THandler>
    where THandler : Delegate
{
    readonly List<THandler?> subscribers = [];

    /// <summary>Current position of each running call. There can be several, because a handler may raise the same event again.</summary>
    readonly List<int> runningCalls = [];

    void ISignal<THandler>.AddListener(THandler listener) => Add(listener);

    void ISignal<THandler>.RemoveListener(THandler listener) => Remove(listener);

    protected void Add(THandler? handler)
    {
        DoubleSubscriptionCheck(handler);
        subscribers.Add(handler);
    }

    /// <summary>If the handler was added more than once, removes the oldest.</summary>
    protected void Remove(THandler? handler)
    {
        EmptySubscriptionCheck(handler);
        var index = subscribers.IndexOf(handler);
        if (index < 0)
            return;
        subscribers.RemoveAt(index);
        for (var i = 0; i < runningCalls.Count; i++)
            if (index < runningCalls[i])
                runningCalls[i]--;
    }

    protected int BeginCall()
    {
        runningCalls.Add(subscribers.Count);
        return runningCalls.Count - 1;
    }

    protected bool Next(int call, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out THandler? handler)
    {
        handler = null;
        while (handler is null && runningCalls[call] > 0)
            handler = subscribers[--runningCalls[call]];
        return handler is not null;
    }

    protected void EndCall(int call) => runningCalls.RemoveAt(call);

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
