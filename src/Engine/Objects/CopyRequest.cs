namespace ZarnEngine;

/// <summary>A copy that will be made on the next frame. A routine can wait for it.</summary>
[Runtime]
public sealed class CopyRequest<T> : IWaitable
    where T : EngineObject
{
    readonly TaskCompletionSource<T?> source = new();

    public bool IsDone { get; private set; }

    /// <summary>Null until done, or if the original or the new parent was destroyed before the copy was made.</summary>
    public T? Result { get; private set; }

    /// <summary>Task to await in asynchronous methods.</summary>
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
