/*
 * Tells whether Actors.Get finds an actor for the object; an object without one gives false.
 */
namespace ZarnCharacter.Graph.Expressions;

public sealed class IsActor : BaseExpression
{
    public Value Object = Value.Empty(ValueType.SceneObject);

    public override ValueType GetReturnType(Brain brain) => ValueType.Boolean;

    public override Value Evaluate(int id, State state) => new(Actors.Get(state.Dereference(Object).SceneObject) is not null);
}
