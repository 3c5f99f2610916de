namespace ZarnEngine;

/// <summary>A scene load in progress. A routine can wait for it.</summary>
[Runtime]
public sealed class SceneLoad : IWaitable
{
    public bool IsDone { get; private set; }
    public event Action? Completed;

    internal void Complete()
    {
        IsDone = true;
        Completed?.Invoke();
    }
}
