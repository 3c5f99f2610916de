namespace Nimbo;

/// <summary>Makes the calls that executers hand to their modules.</summary>
public static class BackendCall
{
    /// <summary>A cloud function; the body is read off the main thread.</summary>
    public static BackendCall<T> ToFunction<T>(string function, object? body = null) =>
        new(
            (onAnswer, onError) =>
                ServiceClient.Current.Send(
                    "ExecuteFunction",
                    new ExecuteFunctionRequest { FunctionName = function, FunctionParameter = body },
                    Read<T>,
                    answer =>
                    {
                        if (answer.Error is { } error)
                            onError(error);
                        else
                            onAnswer(answer.Body!);
                    },
                    error => onError(NimboError.FromTemplate(error))
                )
        );

    /// <summary>One of the client library's own calls.</summary>
    public static BackendCall<TAnswer> ToClient<TRequest, TAnswer>(
        Action<TRequest, Action<TAnswer>, Action<PlayFabError>> call,
        TRequest request
    ) => new((onAnswer, onError) => call(request, onAnswer, error => onError(NimboError.FromTemplate(error))));

    /// <summary>An answer that is there already, as the end of a chain of calls.</summary>
    public static BackendCall<T> Of<T>(T answer) => new((onAnswer, _) => onAnswer(answer));

    /// <summary>An error that is known already, as the end of a chain of calls.</summary>
    public static BackendCall<T> Failed<T>(NimboError error) => new((_, onError) => onError(error));

    static (NimboError? Error, T? Body) Read<T>(string json)
    {
        var answer = JsonPlugin.FromJson<ExecuteFunctionResult>(json);
        if (FunctionUtils.GetNimboError(answer) is { } error)
            return (error, default);
        var body = FunctionUtils.GetResult<T>(answer);
        (body as IPreparedAnswer)?.Prepare();
        return (null, body);
    }
}

/// <summary>
/// One request to the backend, ready to be sent. Executers make it, modules send it:
/// <code>
/// public void GetLevelTable(Action&lt;NimboGetLevelTableResult&gt;? result) =>
///     FabProfile.GetLevelTable(ProfileID).Report(result, (table, r) => r.Table = table);
/// </code>
/// </summary>
public sealed class BackendCall<T>(Action<Action<T>, Action<NimboError>> send)
{
    /// <summary>Exactly one of the two runs, on the main thread, in a later frame. Without a signed-in player this throws
    /// instead.</summary>
    public void Send(Action<T> onAnswer, Action<NimboError> onError) => send(onAnswer, onError);

    /// <summary>
    /// Sends and answers the caller once. After a success <paramref name="fill"/> updates caches, tells other modules,
    /// raises events and fills the result; then comes the callback; then <paramref name="afterwards"/>, for events that
    /// follow the callback. After a failure only the callback runs.
    /// </summary>
    public void Report<TResult>(Action<TResult>? callback, Action<T, TResult>? fill = null, Action<TResult>? afterwards = null)
        where TResult : NimboBaseResult, new() =>
        Send(
            answer =>
            {
                var result = new TResult { IsSuccess = true };
                try
                {
                    fill?.Invoke(answer, result);
                }
                catch (Exception e)
                {
                    Log.Exception(e, null);
                    callback?.Invoke(
                        new TResult
                        {
                            Error = new NimboError
                            {
                                FabCode = PlayFabErrorCode.Unknown,
                                Message = "The answer of the service can't be used.",
                            },
                        }
                    );
                    return;
                }
                // What belongs to the call happens whatever its caller does with the answer.
                try
                {
                    callback?.Invoke(result);
                }
                finally
                {
                    afterwards?.Invoke(result);
                }
            },
            error => callback?.Invoke(new TResult { Error = error })
        );

    /// <summary>The same call with another answer, made on the main thread.</summary>
    public BackendCall<TOther> Select<TOther>(Func<T, TOther> read) =>
        new((onAnswer, onError) => Send(answer => onAnswer(read(answer)), onError));

    /// <summary>Sends a second call when the first has succeeded; an error of either ends both.</summary>
    public BackendCall<TNext> Then<TNext>(Func<T, BackendCall<TNext>> next) =>
        new((onAnswer, onError) => Send(answer => next(answer).Send(onAnswer, onError), onError));
}
