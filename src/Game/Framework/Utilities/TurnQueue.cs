namespace ZarnStudios;

/// <summary>Lets asynchronous work run one after the other, in the order of asking.</summary>
[Runtime]
sealed class TurnQueue
{
    Task last = Task.CompletedTask;

    /// <summary>Those that run or wait.</summary>
    public int Count { get; private set; }

    /// <summary>The next one follows also when this one fails.</summary>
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
