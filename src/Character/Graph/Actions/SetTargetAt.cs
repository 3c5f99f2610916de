using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

[Success, Immediate]
public sealed class SetTargetAt : BaseAction
{
    public Value Object = Value.Empty(ValueType.SceneObject);
    public Value Position = new(Vector3.Zero);

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        state.SetTargetAt(state.Dereference(Object).SceneObject, state.GetPosition(Position));
        return AIResult.Success();
    }
}
