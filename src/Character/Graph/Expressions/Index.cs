namespace ZarnCharacter.Graph.Expressions;

/// <summary>One element of an array; a zero where there is none.</summary>
public sealed class Index : BaseExpression
{
    public Value Value = new(0f),
        Array = Graph.Value.Empty(ValueType.Array);

    public override ValueType GetReturnType(Brain brain) => ValueType.Unknown;

    public override Value Evaluate(int id, State state)
    {
        var (place, array) = (state.Dereference(Value).Float, state.Dereference(Array));
        return place >= 0f && (int)place < array.Elements.Length ? array.Elements[(int)place] : Graph.Value.Empty(array.SubType);
    }
}
