/*
 * Returns the smallest number in the list, or 0 for an empty list.
 */
namespace ZarnCharacter.Graph.Expressions;

public sealed class Min : ListExpression
{
    public override Value Evaluate(int id, State state)
    {
        // Starting from 0 would give a wrong result for a list of positive numbers.
        var min = float.PositiveInfinity;
        foreach (var value in Values)
            min = MathF.Min(min, state.Dereference(value).Float);
        return new(Values.Length == 0 ? 0f : min);
    }
}
