namespace ZarnCharacter.Graph;

/// <summary>What an action says at the end of its step.</summary>
/// <param name="Time">Seconds to wait.</param>
/// <param name="Values">For the variables of the edge that is taken. They hold only until the next result is made.</param>
/// <param name="CanHold">Where no edge leads on, the node stays and waits.</param>
public readonly record struct AIResult(AIResultType Type, float Time = 0f, Value[]? Values = null, bool CanHold = false)
{
    /// <summary>Results are used up at once, so all of a length share their memory.</summary>
    static readonly Value[][] shared =
    [
        [],
        new Value[1],
        new Value[2],
        new Value[3],
        new Value[4],
    ];

    public static AIResult Nothing => new(AIResultType.Nothing);

    /// <summary>Goes on after so many seconds; 0 is the next frame.</summary>
    public static AIResult Hold(float seconds = 0f) => new(AIResultType.Hold, seconds, CanHold: true);

    public static AIResult Success(params ReadOnlySpan<Value> values) => new(AIResultType.Success, Values: Share(values));

    public static AIResult Failure(params ReadOnlySpan<Value> values) => new(AIResultType.Failure, Values: Share(values));

    /// <summary>It is done and isn't run again, wherever the graph goes.</summary>
    public static AIResult Finish(params ReadOnlySpan<Value> values) => new(AIResultType.Finish, Values: Share(values));

    public static AIResult SuccessOrHold(params ReadOnlySpan<Value> values) => new(AIResultType.Success, 0f, Share(values), true);

    public static AIResult FailureOrHold(params ReadOnlySpan<Value> values) => new(AIResultType.Failure, 0f, Share(values), true);

    /// <summary>The action has moved the layer itself.</summary>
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
