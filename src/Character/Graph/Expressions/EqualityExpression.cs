/*
 * Counts how many later values equal the first; Equal and NotEqual each turn that count into their
 * answer.
 */
namespace ZarnCharacter.Graph.Expressions;

/// <summary>Compares the first value with all others.</summary>
public abstract class EqualityExpression : ListExpression
{
    public override ValueType GetReturnType(Brain brain) => ValueType.Boolean;

    protected int CountEqual(State state)
    {
        // AsSpan(1) would throw on an empty array.
        if (Values.Length == 0)
            return 0;
        var (first, count) = (state.Dereference(Values[0]), 0);
        // The first value isn't counted itself, so 3, 3, 5, 3 gives 2.
        foreach (var value in Values.AsSpan(1))
            if (state.Dereference(value).IsEqual(first))
                count++;
        return count;
    }
}
