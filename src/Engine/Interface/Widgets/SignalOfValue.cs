namespace ZarnEngine;

/// <inheritdoc cref="Signal"/>
public sealed class Signal<T> : ISignal<Action<T>>
{
    readonly Listeners<Action<T>> listeners = new();
    readonly Listeners<WiredCall> wired = new();

    public bool HasListeners => listeners.Now.Length + wired.Now.Length > 0;

    public void AddListener(Action<T> listener) => listeners.Add(listener);

    public void RemoveListener(Action<T> listener) => listeners.Remove(listener);

    public void RemoveAllListeners() => listeners.Clear();

    /// <summary>
    /// Makes the signal call a method of the component by its name, with the value if the method takes one. Used by the content.
    /// </summary>
    public void Wire(Component target, string method) => wired.Add(new(target, method));

    public void Invoke(T value)
    {
        foreach (var call in wired.Now)
            call.Invoke(value);
        foreach (var listener in listeners.Now)
            listener(value);
    }

    /// <summary>
    /// Calls only the listeners added by code. If a listener throws an exception, it is logged, and the others are still called.
    /// </summary>
    public void Raise(T value)
    {
        foreach (var listener in listeners.Now)
        {
            try
            {
                listener(value);
            }
            catch (Exception e)
            {
                Log.Exception(e, null);
            }
        }
    }
}
