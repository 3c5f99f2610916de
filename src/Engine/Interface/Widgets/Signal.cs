namespace ZarnEngine;

/// <summary>
/// Something a widget tells: a click, a new value. Listeners added by code can be removed all at once; those that the
/// content wired stay, and in a copied tree call the copy.
/// </summary>
public sealed class Signal : ISignal<Action>
{
    readonly Listeners<Action> listeners = new();
    readonly Listeners<WiredCall> wired = new();

    public void AddListener(Action listener) => listeners.Add(listener);

    public void RemoveListener(Action listener) => listeners.Remove(listener);

    public void RemoveAllListeners() => listeners.Clear();

    /// <summary>For the content: calls the method of this name on the component.</summary>
    public void Wire(Component target, string method) => wired.Add(new(target, method));

    public void Invoke()
    {
        foreach (var call in wired.Now)
            call.Invoke();
        foreach (var listener in listeners.Now)
            listener();
    }

    /// <summary>As <see cref="Invoke"/>, but a listener that fails is logged and doesn't cost the others the news.</summary>
    public void Raise()
    {
        foreach (var listener in listeners.Now)
        {
            try
            {
                listener();
            }
            catch (Exception e)
            {
                Log.Exception(e, null);
            }
        }
    }
}
