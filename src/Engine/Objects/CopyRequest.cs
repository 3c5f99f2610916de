namespace ZarnEngine;

/// <summary>A copy on its way; it stands on a later frame. A routine can wait for it.</summary>
[Runtime]
public sealed class CopyRequest<T> : IWaitable
    where T : EngineObject
{
    readonly TaskCompletionSource<T?> source = new();

    public bool IsDone { get; private set; }

    /// <summary>Null until done, and when the original was gone by then.</summary>
    public T? Result { get; private set; }

    /// <summary>For asynchronous methods.</summary>
    public Task<T?> Task => source.Task;
    public event Action<CopyRequest<T>>? Completed;

    internal void Complete(T? result)
    {
        Result = result;
        IsDone = true;
        source.SetResult(result);
        Completed?.Invoke(this);
    }
}
