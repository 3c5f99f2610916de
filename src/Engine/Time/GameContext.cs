namespace ZarnEngine;

/// <summary>Runs the continuations of asynchronous methods on the main thread, once per frame.</summary>
sealed class GameContext(Game game) : SynchronizationContext
{
    readonly Lock gate = new();
    List<(SendOrPostCallback Call, object? State)> posted = [];
    List<(SendOrPostCallback Call, object? State)> due = [];
    readonly List<Waiting> waiting = [];

    public override void Post(SendOrPostCallback d, object? state)
    {
        lock (gate)
            posted.Add((d, state));
    }

    public override SynchronizationContext CreateCopy() => this;

    public void RunNextFrame(Action call) => Post(static s => ((Action)s!)(), call);

    /// <summary>Waits in unscaled time. If the owner is destroyed, the task never completes.</summary>
    public Task Delay(double seconds, EngineObject? owner)
    {
        var source = new TaskCompletionSource();
        waiting.Add(new(game.Time.UnscaledNow + seconds, game.Time.Frame, source, owner));
        return source.Task;
    }

    /// <summary>
    /// Part of a hard reset: drops every wait that has no owner or whose owner is destroyed. The tasks of these waits never complete.
    /// </summary>
    public void CancelWaits() => waiting.RemoveAll(static w => w.Owner is null or { IsDestroyed: true });

    /// <summary>Anything posted after this call has to wait for the next frame.</summary>
    public void BeginFrame()
    {
        lock (gate)
            (posted, due) = (due, posted);
    }

    public void Pump()
    {
        EndWaits();
        foreach (var (call, state) in due)
        {
            try
            {
                call(state);
            }
            catch (Exception e)
            {
                Log.Exception(e, null);
            }
        }
        due.Clear();
    }

    void EndWaits()
    {
        // A continuation may add waits or cancel them all, so the list is read afresh every time.
        for (var i = 0; i < waiting.Count; i++)
        {
            var one = waiting[i];
            var isGone = one.Owner is { IsDestroyed: true };
            if (!isGone && (!game.Time.IsUnscaledDue(one.Due) || one.Frame == game.Time.Frame))
                continue;
            waiting.RemoveAt(i--);
            if (!isGone)
                one.Source.SetResult();
        }
    }

    readonly record struct Waiting(double Due, int Frame, TaskCompletionSource Source, EngineObject? Owner);
}
