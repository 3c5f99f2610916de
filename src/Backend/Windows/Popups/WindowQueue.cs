namespace Nimbo.UI;

/// <summary>
/// Queue of windows that open by themselves, such as a reward whose page the player has already closed. They wait until the game says that
/// the player isn't busy, and then open one at a time.
/// </summary>
public sealed class WindowQueue : NimboModule
{
    readonly Queue<Action> waiting = new();
    readonly Queue<(string Text, Action Open)> messages = new();

    /// <summary>Whether a window other than a message is waiting, such as a reward.</summary>
    public bool HasWindow => waiting.Count > 0;

    public bool HasMessage => messages.Count > 0;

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
    /// <param name="text">If a message with the same text is already waiting, this one is dropped. Empty for messages that must open.</param>
    public void OpenMessage(Action open, string text = "")
    {
        if (!IsPlaying() || UIView.HasOpenWindow)
            open();
        else if (text.Length == 0 || !messages.Any(one => one.Text == text))
            messages.Enqueue((text, open));
    }

    /// <summary>Opens the first message. Called by the game when no other window is open.</summary>
    public void OpenNextMessage() => messages.Dequeue().Open();

    /// <summary>Opens the first window that isn't a message. Called by the game when the player isn't busy.</summary>
    public void OpenNext() => waiting.Dequeue()();

    protected override void OnLogout()
    {
        waiting.Clear();
        messages.Clear();
    }
}
