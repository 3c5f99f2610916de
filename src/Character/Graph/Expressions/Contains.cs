/*
 * Tells whether an array holds a value, using IndexOf.Find so that both expressions agree on
 * equality.
 */
namespace ZarnCharacter.Graph.Expressions;

public sealed class Contains : BaseExpression
{
    public Value Value;
    public Value Array = Graph.Value.Empty(ValueType.Array);

    public override ValueType GetReturnType(Brain brain) => ValueType.Boolean;

    public override Value Evaluate(int id, State state) => new(IndexOf.Find(state, Value, Array) >= 0);
}
