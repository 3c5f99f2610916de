/*
 * Returns a number plus 1; it only computes the sum and doesn't store it back.
 */
namespace ZarnCharacter.Graph.Expressions;

public sealed class Inc : BaseExpression
{
    public Value Value = new(0f);

    public override ValueType GetReturnType(Brain brain) => ValueType.Float;

    public override Value Evaluate(int id, State state) => new(state.Dereference(Value).Float + 1f);
}
