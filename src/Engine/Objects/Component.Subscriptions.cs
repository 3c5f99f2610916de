namespace ZarnEngine;

public abstract partial class Component
{
    /// <summary>Actions that end the current subscriptions.</summary>
    [Runtime]
    List<Action>? subscriptions;

    /// <summary>
    /// Listens to a signal until the component is disabled or destroyed. Call it in <see cref="OnEnabled"/>; no cleanup is needed.
    /// </summary>
    protected void Hear<THandler>(ISignal<THandler> signal, THandler listener)
        where THandler : Delegate
    {
        if (IsDestroyed)
            return; // An asynchronous method may get here after the component was destroyed. The subscription would never end.
        signal.AddListener(listener);
        (subscriptions ??= []).Add(() => signal.RemoveListener(listener));
    }

    /// <summary>Ends all subscriptions at once, although the final callbacks run only at the end of the frame.</summary>
    internal override void MarkDestroyed()
    {
        base.MarkDestroyed();
        EndSubscriptions();
    }

    /// <summary>Called when the component is disabled, after <see cref="OnDisabled"/>.</summary>
    internal void EndSubscriptions()
    {
        if (subscriptions is null)
            return;
        foreach (var end in subscriptions)
            end();
        subscriptions.Clear();
    }
}
