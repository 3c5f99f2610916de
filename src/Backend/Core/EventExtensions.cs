using ZarnEngine;

namespace Nimbo;

static class EventExtensions
{
    /// <summary>Calls all handlers in the order in which they subscribed. One that fails is logged and doesn't cost the others the event.</summary>
    public static void Raise<T>(this Action<T>? handlers, T value)
    {
        if (handlers is null) return;
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try { handler(value); }
            catch (Exception e) { Log.Exception(e, null); }
        }
    }
}
