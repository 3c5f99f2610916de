namespace ZarnCharacter.Graph.Expressions;

/// <summary>Base class for expressions with any number of values.</summary>
public abstract class ListExpression : BaseExpression
{
    public Value[] Values = [];

    public override ValueType GetReturnType(Brain brain) => ValueType.Float;

    /// <summary>Counts the values, including the elements of arrays.</summary>
    protected static int CountAll(State state, ReadOnlySpan<Value> values)
    {
        var count = 0;
        foreach (ref readonly var value in values)
        {
            var known = state.Dereference(value);
            count += known.Type == ValueType.Array ? CountAll(state, known.Elements) : 1;
        }
        return count;
    }
}
