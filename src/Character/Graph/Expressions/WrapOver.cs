namespace ZarnCharacter.Graph.Expressions;

/// <summary>Begins at 0 again where a count ends.</summary>
public sealed class WrapOver : BaseExpression
{
    public Value Value = new(0f);

    /// <summary>Or the array whose elements are counted.</summary>
    public Value Count = new(0f);

    public override ValueType GetReturnType(Brain brain) => ValueType.Float;

    public override Value Evaluate(int id, State state)
    {
        var number = state.Dereference(Value).Float;
        // An array's count lies where a number does.
        return new(number < state.Dereference(Count).Float ? number : 0f);
    }
}
