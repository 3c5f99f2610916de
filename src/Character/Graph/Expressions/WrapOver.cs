namespace ZarnCharacter.Graph.Expressions;

/// <summary>Returns the value, or 0 once it reaches the count.</summary>
public sealed class WrapOver : BaseExpression
{
    public Value Value = new(0f);

    /// <summary>A number, or an array whose length is used.</summary>
    public Value Count = new(0f);

    public override ValueType GetReturnType(Brain brain) => ValueType.Float;

    public override Value Evaluate(int id, State state)
    {
        var number = state.Dereference(Value).Float;
        // An array stores its length where a number stores its value, so this works for both.
        return new(number < state.Dereference(Count).Float ? number : 0f);
    }
}
