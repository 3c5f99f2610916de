/*
 * Clones a scene object at the given position, keeping the rotation of the source object, and
 * passes the copy on as the success value; a null object gives Failure.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

[Success, SuccessParameter("Object", ValueType.SceneObject), Failure("Null"), Immediate]
public sealed class InstantiateAt : BaseAction
{
    public Value Object = Value.Empty(ValueType.SceneObject);
    public Value Position = new(Vector3.Zero);

    public override AIResult Update(State state, int layer, ref ActionState values) =>
        state.Dereference(Object).SceneObject is { } thing
            ? AIResult.Success(new Value(SceneObject.Instantiate(thing, state.GetPosition(Position), thing.Transform.Rotation)))
            : AIResult.Failure();
}
