using ZarnEngine;

namespace Nimbo;

static class EventExtensions
{
    /// <summary>Calls all handlers in the order in which they subscribed. One that fails is logged and doesn't cost the others the event.</summary>
    public static void Raise<T>(this Action<T>? handlers, T value) => CallEach(handlers, handler => handler(value));

    /// <inheritdoc cref="Raise{T}(Action{T}?, T)"/>
    public static void Raise<T1, T2>(this Action<T1, T2>? handlers, T1 first, T2 second) => CallEach(handlers, handler => handler(first, second));

    static void CallEach<THandler>(THandler? handlers, Action<THandler> call) where THandler : Delegate
    {
        if (handlers is null) return;
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try { call(handler); }
            catch (Exception e) { Log.Exception(e, null); }
        }
    }
}
