namespace ZarnCharacter.Graph.Actions;

[Success, Immediate]
public sealed class SetAnimatorValue : BaseAction
{
    public Value Name = new("");

    /// <summary>A number or a Boolean.</summary>
    public Value Value;

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        state.Animator.Alive()?.SetFloat(state.Dereference(Name).Text ?? "", state.Dereference(Value).Float);
        return AIResult.Success();
    }
}
