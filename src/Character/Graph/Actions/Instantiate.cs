/*
 * Clones the scene object that Object refers to and passes the copy on as the success value; a
 * null object gives Failure.
 */
namespace ZarnCharacter.Graph.Actions;

[Success, SuccessParameter("Object", ValueType.SceneObject), Failure("Null"), Immediate]
public sealed class Instantiate : BaseAction
{
    public Value Object = Value.Empty(ValueType.SceneObject);

    public override AIResult Update(State state, int layer, ref ActionState values) =>
        state.Dereference(Object).SceneObject is { } thing
            ? AIResult.Success(new Value(SceneObject.Instantiate(thing)))
            : AIResult.Failure();
}
