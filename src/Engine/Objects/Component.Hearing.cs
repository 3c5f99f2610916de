namespace ZarnEngine;

public abstract partial class Component
{
    /// <summary>How each running subscription ends.</summary>
    [Runtime]
    List<Action>? subscriptions;

    /// <summary>
    /// Listens until the component is disabled or destroyed: call it in <see cref="OnEnabled"/>, and nothing needs to be undone.
    /// </summary>
    protected void Hear<THandler>(ISignal<THandler> signal, THandler listener)
        where THandler : Delegate
    {
        if (IsDestroyed)
            return; // After a wait: nothing would end it.
        signal.AddListener(listener);
        (subscriptions ??= []).Add(() => signal.RemoveListener(listener));
    }

    /// <summary>It hears nothing more at once, though its last calls come at the frame's end.</summary>
    internal override void MarkDestroyed()
    {
        base.MarkDestroyed();
        StopHearing();
    }

    /// <summary>For one that is switched off: after its own disabled call.</summary>
    internal void StopHearing()
    {
        if (subscriptions is null)
            return;
        foreach (var end in subscriptions)
            end();
        subscriptions.Clear();
    }
}
