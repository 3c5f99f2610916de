/*
 * Holds if no later value equals the first; 1, 2, 2 passes, as later values aren't compared with
 * each other.
 */
namespace ZarnCharacter.Graph.Expressions;

public sealed class NotEqual : EqualityExpression
{
    protected override string Sign => "!=";

    public override Value Evaluate(int id, State state) => new(CountEqual(state) == 0);
}
