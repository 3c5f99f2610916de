namespace Nimbo.Core;

/// <summary>What every list of few rows and many entries is set up with.</summary>
public abstract class RowPool : Component
{
    [Authored]
    public Transform Root = null!;

    /// <summary>Those that fit into the view and the spare ones.</summary>
    public int PoolCount = 10;
    public ScrollerSide Direction;
}
