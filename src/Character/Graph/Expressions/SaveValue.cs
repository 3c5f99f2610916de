namespace ZarnCharacter.Graph.Expressions;

/// <summary>Stores a value in a variable whenever the expression is evaluated.</summary>
public sealed class SaveValue : BaseExpression
{
    public VariableReference Variable;
    public Value Value;

    public override ValueType GetReturnType(Brain brain) => brain.GetValueType(Value);

    public override Value Evaluate(int id, State state)
    {
        var known = state.Dereference(Value);
        if (Variable.ID > 0 && known.Type != ValueType.Unknown)
            state.Values[Variable.ID] = known;
        return known;
    }
}
