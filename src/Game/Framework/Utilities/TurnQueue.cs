namespace ZarnStudios;

/// <summary>Runs asynchronous work one piece at a time, in the order requested.</summary>
[Runtime]
sealed class TurnQueue
{
    Task last = Task.CompletedTask;

    /// <summary>Number of pieces of work that are running or waiting.</summary>
    public int Count { get; private set; }

    /// <summary>Queues the work. If it fails, the next one still runs.</summary>
    public async Task<T> Run<T>(Func<Task<T>> work)
    {
        var (before, done) = (last, new TaskCompletionSource());
        last = done.Task;
        Count++;
        await before;
        try
        {
            return await work();
        }
        finally
        {
            Count--;
            done.SetResult();
        }
    }

    public Task Run(Func<Task> work) =>
        Run(async () =>
        {
            await work();
            return true;
        });
}
