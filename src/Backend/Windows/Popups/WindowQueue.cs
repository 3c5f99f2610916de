namespace Nimbo.UI;

/// <summary>
/// Queue of windows that open by themselves, such as a reward whose page the player has already closed. They wait until the game says that
/// the player isn't busy, and then open one at a time.
/// </summary>
public sealed class WindowQueue : NimboModule
{
    readonly Queue<Action> waiting = new();

    public bool IsEmpty => waiting.Count == 0;

    /// <summary>Returns whether the player is driving or on foot. Windows must not cover the view then. Set by the game.</summary>
    public Func<bool> IsPlaying { get; set; } = static () => false;

    /// <summary>Opens the window immediately if the page that it belongs to is still open. Otherwise, the window waits.</summary>
    public void Open(Component page, Action open)
    {
        if (!page.IsDestroyed && page.IsActiveAndEnabled)
            open();
        else
            waiting.Enqueue(open);
    }

    /// <summary>
    /// Opens a message immediately, unless it would cover the view while the player is driving or on foot. In that case, the message waits.
    /// </summary>
    public void OpenMessage(Action open)
    {
        if (IsPlaying() && !UIView.HasOpenWindow)
            waiting.Enqueue(open);
        else
            open();
    }

    /// <summary>Called by the game when the player isn't busy.</summary>
    public void OpenNext() => waiting.Dequeue()();

    protected override void OnLogout() => waiting.Clear();
}
