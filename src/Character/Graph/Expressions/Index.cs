namespace ZarnCharacter.Graph.Expressions;

/// <summary>Returns an element of an array, or an empty value if the index is out of range.</summary>
public sealed class Index : BaseExpression
{
    public Value Value = new(0f);
    public Value Array = Graph.Value.Empty(ValueType.Array);

    public override ValueType GetReturnType(Brain brain) => ValueType.Unknown;

    public override Value Evaluate(int id, State state)
    {
        var (index, array) = (state.Dereference(Value).Float, state.Dereference(Array));
        return index >= 0f && (int)index < array.Elements.Length ? array.Elements[(int)index] : Graph.Value.Empty(array.SubType);
    }
}
