using System.Collections;

namespace ZarnEngine;

/// <summary>A method that runs in steps over several frames, started by <see cref="Component.StartRoutine"/>.</summary>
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

    /// <summary>Routine that waits for this one. It continues in the same frame in which this one ends.</summary>
    internal Routine? Continuation { get; set; }
}
