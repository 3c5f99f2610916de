namespace Nimbo;

/// <summary>Lets asynchronous methods await the operations of modules, so that a sequence of calls reads from top to bottom.</summary>
public static class BackendTasks
{
    /// <summary>
    /// Awaits an operation of a module: <c>var bought = await this.Ask&lt;NimboPurchaseItemResult&gt;(done => items.Purchase(request,
    /// done));</c>
    /// If the owner has been destroyed by the time the response arrives, the awaiting method never continues.
    /// </summary>
    public static Task<T> Ask<T>(this EngineObject owner, Action<Action<T>> operation)
    {
        var completion = new TaskCompletionSource<T>();
        operation(result =>
        {
            if (owner)
                completion.TrySetResult(result);
        });
        return completion.Task;
    }

    /// <summary>Awaits an operation without an owner, so the method always continues.</summary>
    public static Task<T> Call<T>(Action<Action<T>> operation)
    {
        var completion = new TaskCompletionSource<T>();
        operation(result => completion.TrySetResult(result));
        return completion.Task;
    }
}
