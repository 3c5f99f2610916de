/*
 * Returns the greatest number in the list, or 0 for an empty list.
 */
namespace ZarnCharacter.Graph.Expressions;

public sealed class Max : ListExpression
{
    public override Value Evaluate(int id, State state)
    {
        // Starting from 0 would give a wrong result for a list of negative numbers.
        var max = float.NegativeInfinity;
        foreach (var value in Values)
            max = MathF.Max(max, state.Dereference(value).Float);
        return new(Values.Length == 0 ? 0f : max);
    }
}
