/*
 * Keeps the type of the first value and divides all its components by each later number in turn;
 * an empty list gives 0.
 */
namespace ZarnCharacter.Graph.Expressions;

/// <summary>Divides the first value by all others, skipping zeros.</summary>
public sealed class Divide : ArithmeticExpression
{
    protected override string Sign => "/";

    public override Value Evaluate(int id, State state)
    {
        if (Values.Length == 0)
            return new(0f);
        var result = state.Dereference(Values[0]);
        // Example: 12, 0, 3 gives 4, as the zero is passed over.
        foreach (var value in Values.AsSpan(1))
            if (state.Dereference(value).Float is not 0f and var number)
                result.Vector /= number;
        return result;
    }
}
