namespace ZarnCharacter.Graph.Actions;

[Success, Immediate]
public sealed class SetTarget : BaseAction
{
    public Value Object = Value.Empty(ValueType.SceneObject);

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        state.SetTarget(state.Dereference(Object).SceneObject);
        return AIResult.Success();
    }
}
