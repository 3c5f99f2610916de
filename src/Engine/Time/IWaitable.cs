namespace ZarnEngine;

/// <summary>Something that a routine can yield. The routine continues once this is done.</summary>
public interface IWaitable
{
    bool IsDone { get; }
}
