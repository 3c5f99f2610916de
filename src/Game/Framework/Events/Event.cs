namespace ZarnStudios;

/// <summary>
/// An event: <c>+=</c> and <c>-=</c> add and remove handlers, and <see cref="Call"/> raises it. If a handler throws an exception, the
/// remaining handlers aren't called, and the caller receives the exception. For the main thread only.
/// </summary>
public sealed class Event(string name) : EventHandlers<Action>(name)
{
    public static Event operator +(Event e, Action? handler)
    {
        e.Add(handler);
        return e;
    }

    public static Event operator -(Event e, Action? handler)
    {
        e.Remove(handler);
        return e;
    }

    public void Call()
    {
        var walk = BeginCall();
        try
        {
            while (Next(walk, out var handler))
                handler();
        }
        finally
        {
            EndCall(walk);
        }
    }
}

/// <inheritdoc cref="Event"/>
public sealed class Event<T1>(string name) : EventHandlers<Action<T1>>(name)
{
    public static Event<T1> operator +(Event<T1> e, Action<T1>? handler)
    {
        e.Add(handler);
        return e;
    }

    public static Event<T1> operator -(Event<T1> e, Action<T1>? handler)
    {
        e.Remove(handler);
        return e;
    }

    public void Call(T1 parameter)
    {
        var walk = BeginCall();
        try
        {
            while (Next(walk, out var handler))
                handler(parameter);
        }
        finally
        {
            EndCall(walk);
        }
    }
}

/// <inheritdoc cref="Event"/>
public sealed class Event<T1, T2>(string name) : EventHandlers<Action<T1, T2>>(name)
{
    public static Event<T1, T2> operator +(Event<T1, T2> e, Action<T1, T2>? handler)
    {
        e.Add(handler);
        return e;
    }

    public static Event<T1, T2> operator -(Event<T1, T2> e, Action<T1, T2>? handler)
    {
        e.Remove(handler);
        return e;
    }

    public void Call(T1 parameter1, T2 parameter2)
    {
        var walk = BeginCall();
        try
        {
            while (Next(walk, out var handler))
                handler(parameter1, parameter2);
        }
        finally
        {
            EndCall(walk);
        }
    }
}

/// <inheritdoc cref="Event"/>
public sealed class Event<T1, T2, T3>(string name) : EventHandlers<Action<T1, T2, T3>>(name)
{
    public static Event<T1, T2, T3> operator +(Event<T1, T2, T3> e, Action<T1, T2, T3>? handler)
    {
        e.Add(handler);
        return e;
    }

    public static Event<T1, T2, T3> operator -(Event<T1, T2, T3> e, Action<T1, T2, T3>? handler)
    {
        e.Remove(handler);
        return e;
    }

    public void Call(T1 parameter1, T2 parameter2, T3 parameter3)
    {
        var walk = BeginCall();
        try
        {
            while (Next(walk, out var handler))
                handler(parameter1, parameter2, parameter3);
        }
        finally
        {
            EndCall(walk);
        }
    }
}

/// <inheritdoc cref="Event"/>
public sealed class Event<T1, T2, T3, T4>(string name) : EventHandlers<Action<T1, T2, T3, T4>>(name)
{
    public static Event<T1, T2, T3, T4> operator +(Event<T1, T2, T3, T4> e, Action<T1, T2, T3, T4>? handler)
    {
        e.Add(handler);
        return e;
    }

    public static Event<T1, T2, T3, T4> operator -(Event<T1, T2, T3, T4> e, Action<T1, T2, T3, T4>? handler)
    {
        e.Remove(handler);
        return e;
    }

    public void Call(T1 parameter1, T2 parameter2, T3 parameter3, T4 parameter4)
    {
        var walk = BeginCall();
        try
        {
            while (Next(walk, out var handler))
                handler(parameter1, parameter2, parameter3, parameter4);
        }
        finally
        {
            EndCall(walk);
        }
    }
}
