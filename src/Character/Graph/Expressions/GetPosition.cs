/*
 * Makes the position lookup that other expressions do internally, state.GetPosition, available as
 * a value of its own.
 */
namespace ZarnCharacter.Graph.Expressions;

public sealed class GetPosition : BaseExpression
{
    public Value Object = Value.Empty(ValueType.SceneObject);

    public override ValueType GetReturnType(Brain brain) => ValueType.Vector3;

    public override Value Evaluate(int id, State state) => new(state.GetPosition(Object));
}
