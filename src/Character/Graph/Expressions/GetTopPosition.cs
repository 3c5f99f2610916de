/*
 * Gives the top position of the actor that Actors.Get finds for the object, or the object's
 * ordinary position if there is none.
 */
namespace ZarnCharacter.Graph.Expressions;

public sealed class GetTopPosition : BaseExpression
{
    public Value Object = Value.Empty(ValueType.SceneObject);

    public override ValueType GetReturnType(Brain brain) => ValueType.Vector3;

    public override Value Evaluate(int id, State state) =>
        new(Actors.Get(state.Dereference(Object).SceneObject)?.TopPosition ?? state.GetPosition(Object));
}
