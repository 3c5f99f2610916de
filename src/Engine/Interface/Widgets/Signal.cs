namespace ZarnEngine;

/// <summary>
/// An event, such as a click or a new value. Its listeners are added by code or wired by the content. Only those added by code can be
/// removed. If an object is copied, its wired listeners call the copy.
/// </summary>
public sealed class Signal : ISignal<Action>
{
    readonly Listeners<Action> listeners = new();
    readonly Listeners<WiredCall> wired = new();

    public void AddListener(Action listener) => listeners.Add(listener);

    public void RemoveListener(Action listener) => listeners.Remove(listener);

    public void RemoveAllListeners() => listeners.Clear();

    /// <summary>Makes the signal call a method of the component by its name. Used by the content.</summary>
    public void Wire(Component target, string method) => wired.Add(new(target, method));

    public void Invoke()
    {
        foreach (var call in wired.Now)
            call.Invoke();
        foreach (var listener in listeners.Now)
            listener();
    }

    /// <summary>
    /// Calls only the listeners added by code. If a listener throws an exception, it is logged, and the others are still called.
    /// </summary>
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
