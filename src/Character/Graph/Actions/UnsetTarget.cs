namespace ZarnCharacter.Graph.Actions;

[Success, Immediate]
public sealed class UnsetTarget : BaseAction
{
    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        state.UnsetTarget();
        return AIResult.Success();
    }
}
