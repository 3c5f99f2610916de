namespace ZarnStudios;

/// <summary>Runs asynchronous operations one after another, in the order requested.</summary>
[Runtime]
sealed class TurnQueue
{
    Task last = Task.CompletedTask;

    /// <summary>Number of operations that are running or waiting.</summary>
    public int Count { get; private set; }

    /// <summary>Queues an operation. If it fails, the next one still runs.</summary>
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
