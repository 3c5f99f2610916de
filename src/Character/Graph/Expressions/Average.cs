/*
 * Gathers a sum, a count and the widest type in one recursive pass over nested arrays, then
 * divides once at the end.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Expressions;

/// <summary>The average of all numbers and vectors, including those in arrays. Returns 0 if there are none.</summary>
public sealed class Average : ArithmeticExpression
{
    public override Value Evaluate(int id, State state)
    {
        var (sum, count, type) = (Vector3.Zero, 0, ValueType.Float);
        Sum(state, Values, ref sum, ref count, ref type);
        // Dividing by a count of 0 would turn the components into NaN.
        return Result(count == 0 ? default : sum / count, type);
    }

    /// <summary>
    /// Elements weigh the same at any depth: an array of 1 and 2 next to a 6 gives 9 / 3 = 3, not
    /// the average of 1.5 and 6.
    /// </summary>
    static void Sum(State state, ReadOnlySpan<Value> values, ref Vector3 sum, ref int count, ref ValueType type)
    {
        foreach (ref readonly var value in values)
        {
            var known = state.Dereference(value);
            if (known.Type == ValueType.Array)
                Sum(state, known.Elements, ref sum, ref count, ref type);
            else if (TryRead(known, 0f, out var one))
                (sum, count, type) = (sum + one, count + 1, Wider(type, known.Type));
        }
    }
}
