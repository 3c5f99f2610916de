namespace ZarnEngine;

/// <summary>Brings what asynchronous methods go on with to the main thread, once per frame.</summary>
sealed class GameContext(Game game) : SynchronizationContext
{
    readonly Lock gate = new();
    List<(SendOrPostCallback Call, object? State)> posted = [];
    List<(SendOrPostCallback Call, object? State)> running = [];
    readonly List<Waiting> waiting = [];

    public override void Post(SendOrPostCallback d, object? state)
    {
        lock (gate) posted.Add((d, state));
    }

    public override SynchronizationContext CreateCopy() => this;

    public void RunNextFrame(Action call) => Post(static s => ((Action)s!)(), call);

    /// <summary>Real time, in a script that of its frames. A wait whose owner is gone never goes on.</summary>
    public Task Delay(double seconds, EngineObject? owner)
    {
        var source = new TaskCompletionSource();
        waiting.Add(new(game.Time.UnscaledNow + seconds, game.Time.Frame, source, owner));
        return source.Task;
    }

    /// <summary>A hard reset: whoever waits now never goes on.</summary>
    public void CancelWaits()
    {
        waiting.Clear();
        lock (gate) posted.Clear();
    }

    public void Pump()
    {
        for (var i = 0; i < waiting.Count; i++)
        {
            var one = waiting[i];
            if (one.Owner is { IsDestroyed: true }) { waiting.RemoveAt(i--); continue; }
            if (one.Due > game.Time.UnscaledNow || one.Frame == game.Time.Frame) continue;
            waiting.RemoveAt(i--);
            one.Source.SetResult();
        }
        lock (gate) (posted, running) = (running, posted);
        foreach (var (call, state) in running)
        {
            try { call(state); }
            catch (Exception e) { Log.Exception(e, null); }
        }
        running.Clear();
    }

    readonly record struct Waiting(double Due, int Frame, TaskCompletionSource Source, EngineObject? Owner);
}
