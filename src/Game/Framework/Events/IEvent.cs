namespace ZarnStudios;

/// <summary>Base of every event of the hub. An event is named like the field that holds it.</summary>
public abstract class IEvent(string name)
{
    readonly string name = name;

    /// <summary>Only logs: a double subscription is kept and called twice.</summary>
    protected void ThrowSubscribeException() => Log.Warning("Event duplicate subscription detected: " + name);

    protected void ThrowSubscribeEmptyException() => Log.Warning("Event empty subscription detected: " + name);
}
