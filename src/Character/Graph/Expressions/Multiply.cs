/*
 * Multiplies numbers and vectors component by component, skipping operands of other types.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Expressions;

public sealed class Multiply : ArithmeticExpression
{
    protected override string Sign => "*";

    public override Value Evaluate(int id, State state)
    {
        // Without this, the starting value of one would become the product of an empty list.
        if (Values.Length == 0)
            return new(0f);
        var (product, type) = (Vector3.One, ValueType.Float);
        // The rest of 1 keeps a Vector2 from zeroing Z when a Vector3 is also multiplied.
        foreach (var value in Values)
            if (state.Dereference(value) is var known && TryRead(known, 1f, out var one))
                (product, type) = (product * one, Wider(type, known.Type));
        return Result(product, type);
    }
}
