namespace ZarnCharacter.Graph;

/// <summary>The result of an action's step.</summary>
/// <param name="Time">Time until the next step, in seconds.</param>
/// <param name="Values">Values for the variables of the edge that is taken. Valid only until the next result is created.</param>
/// <param name="CanHold">Whether the node keeps running if no edge leads on.</param>
public readonly record struct AIResult(AIResultType Type, float Time = 0f, Value[]? Values = null, bool CanHold = false)
{
    /// <summary>One shared array per length. Sharing is safe because each result is consumed before the next one is created.</summary>
    static readonly Value[][] shared =
    [
        [],
        new Value[1],
        new Value[2],
        new Value[3],
        new Value[4],
    ];

    public static AIResult Nothing => new(AIResultType.Nothing);

    /// <summary>Continues after a number of seconds, or in the next frame if it's 0.</summary>
    public static AIResult Hold(float seconds = 0f) => new(AIResultType.Hold, seconds, CanHold: true);

    public static AIResult Success(params ReadOnlySpan<Value> values) => new(AIResultType.Success, Values: Share(values));

    public static AIResult Failure(params ReadOnlySpan<Value> values) => new(AIResultType.Failure, Values: Share(values));

    /// <summary>Ends the action. It isn't run again, even if the layer stays in the node.</summary>
    public static AIResult Finish(params ReadOnlySpan<Value> values) => new(AIResultType.Finish, Values: Share(values));

    public static AIResult SuccessOrHold(params ReadOnlySpan<Value> values) => new(AIResultType.Success, 0f, Share(values), true);

    public static AIResult FailureOrHold(params ReadOnlySpan<Value> values) => new(AIResultType.Failure, 0f, Share(values), true);

    /// <summary>The action itself has moved the layer to another node.</summary>
    public static AIResult Triggered => new(AIResultType.Triggered);

    static Value[]? Share(ReadOnlySpan<Value> values)
    {
        if (values.Length == 0)
            return null;
        var array = shared[values.Length];
        values.CopyTo(array);
        return array;
    }
}
