namespace Nimbo;

/// <summary>Lets asynchronous methods wait for the operations of the modules, so that a flow of several calls reads from top to
/// bottom.</summary>
public static class BackendAnswer
{
    /// <summary>
    /// <c>var bought = await this.Ask&lt;NimboPurchaseItemResult&gt;(done => items.Purchase(request, done));</c>
    /// When the owner of the wait is gone by then, the method never goes on.
    /// </summary>
    public static Task<T> Ask<T>(this EngineObject owner, Action<Action<T>> operation)
    {
        var answer = new TaskCompletionSource<T>();
        operation(result =>
        {
            if (owner)
                answer.TrySetResult(result);
        });
        return answer.Task;
    }

    /// <summary>For flows that belong to no object.</summary>
    public static Task<T> Of<T>(Action<Action<T>> operation)
    {
        var answer = new TaskCompletionSource<T>();
        operation(result => answer.TrySetResult(result));
        return answer.Task;
    }
}
