using System.Collections;

namespace ZarnEngine;

/// <summary>Steps that resume frame by frame; started by <see cref="Component.StartRoutine"/>.</summary>
[Runtime]
public sealed class Routine : IWaitable
{
    internal Routine(Component owner, IEnumerator steps)
    {
        Owner = owner;
        Steps = steps;
    }

    public bool IsDone { get; internal set; }
    internal Component Owner { get; }
    internal IEnumerator Steps { get; }
    internal object? WaitsFor { get; set; }
    internal int WaitingSinceFrame { get; set; }

    /// <summary>Goes on in the same frame when this one ends.</summary>
    internal Routine? Waiter { get; set; }
}
