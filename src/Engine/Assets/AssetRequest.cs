namespace ZarnEngine;

/// <summary>A request for an asset. Release it when the asset is no longer needed.</summary>
[Runtime]
public sealed class AssetRequest<T>(string path) : IWaitable
    where T : class
{
    readonly TaskCompletionSource<T?> source = new();

    public string Path { get; } = path;
    public bool IsDone { get; private set; }
    public bool IsReleased { get; private set; }

    /// <summary>Null until the request is done, or if there is no such asset.</summary>
    public T? Asset { get; private set; }

    /// <summary>Task to await in asynchronous methods.</summary>
    public Task<T?> Task => source.Task;

    public event Action<AssetRequest<T>>? Completed;

    public void Release()
    {
        IsReleased = true;
        Asset = null;
    }

    internal void Complete(T? asset)
    {
        IsDone = true;
        if (!IsReleased)
            Asset = asset;
        source.TrySetResult(Asset);
        Completed?.Invoke(this);
    }
}
