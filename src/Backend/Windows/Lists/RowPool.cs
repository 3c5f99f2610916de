namespace Nimbo.Core;

/// <summary>Settings of a list that shows many entries with a few rows.</summary>
public abstract class RowPool : Component
{
    [Authored]
    public Transform Root = null!;

    /// <summary>Number of rows: those that fit into the view, and some spare ones.</summary>
    public int PoolCount = 10;

    public ScrollerSide Direction;
}
