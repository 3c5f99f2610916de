namespace ZarnEngine;

public abstract partial class Component
{
    /// <summary>How each running subscription ends.</summary>
    [Runtime] List<Action>? subscriptions;

    /// <summary>Listens until the component is disabled: call it in <see cref="OnEnabled"/>, and nothing needs to be undone.</summary>
    protected void Hear<THandler>(ISignal<THandler> signal, THandler listener) where THandler : Delegate
    {
        signal.AddListener(listener);
        (subscriptions ??= []).Add(() => signal.RemoveListener(listener));
    }

    /// <summary>After the component's own disabled call.</summary>
    internal void StopHearing()
    {
        if (subscriptions is null) return;
        foreach (var end in subscriptions) end();
        subscriptions.Clear();
    }
}
