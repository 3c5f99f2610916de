namespace ZarnEngine;

/// <summary>Something a routine can yield: it goes on once this is done.</summary>
public interface IWaitable
{
    bool IsDone { get; }
}
