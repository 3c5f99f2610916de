/*
 * Reads a float parameter of the character's animator; without a live animator the result is 0.
 */
namespace ZarnCharacter.Graph.Expressions;

public sealed class GetAnimatorFloat : BaseExpression
{
    public Value Name = new("");

    public override ValueType GetReturnType(Brain brain) => ValueType.Float;

    public override Value Evaluate(int id, State state) => new(state.Animator.Alive()?.GetFloat(state.Dereference(Name).Text ?? "") ?? 0f);
}
