namespace ZarnCharacter.Graph.Actions;

[Success, Immediate]
public sealed class SetAnimatorTrigger : BaseAction
{
    public Value Name = new("");

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        state.Animator.Alive()?.SetTrigger(state.Dereference(Name).Text ?? "");
        return AIResult.Success();
    }
}
