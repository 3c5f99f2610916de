/*
 * Reads a bool parameter of the character's animator; without a live animator the result is false.
 */
namespace ZarnCharacter.Graph.Expressions;

public sealed class GetAnimatorBool : BaseExpression
{
    public Value Name = new("");

    public override ValueType GetReturnType(Brain brain) => ValueType.Boolean;

    public override Value Evaluate(int id, State state) =>
        new(state.Animator.Alive() is { } animator && animator.GetBool(state.Dereference(Name).Text ?? ""));
}
