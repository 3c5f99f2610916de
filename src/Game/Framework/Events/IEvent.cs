namespace ZarnStudios;

/// <summary>
/// Base class for all events in the event hub, <see cref="Events"/>. An event has the same name as the field that contains it.
/// </summary>
public abstract class IEvent(string name)
{
    readonly string name = name;

    /// <summary>Only logs a warning. The handler is added anyway, and called twice.</summary>
    protected void ThrowSubscribeException() => Log.Warning("Event duplicate subscription detected: " + name);

    protected void ThrowSubscribeEmptyException() => Log.Warning("Event empty subscription detected: " + name);
}
