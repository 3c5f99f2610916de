/*
 * Sums numbers and vectors component by component, skipping operands of other types.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Expressions;

public sealed class Add : ArithmeticExpression
{
    protected override string Sign => "+";

    public override Value Evaluate(int id, State state)
    {
        var (sum, type) = (Vector3.Zero, ValueType.Float);
        // A number counts for all three components, so 1 + (2, 3, 4) gives (3, 4, 5).
        foreach (var value in Values)
            if (state.Dereference(value) is var known && TryRead(known, 0f, out var one))
                (sum, type) = (sum + one, Wider(type, known.Type));
        return Result(sum, type);
    }
}
