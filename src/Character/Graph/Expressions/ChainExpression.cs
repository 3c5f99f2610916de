namespace ZarnCharacter.Graph.Expressions;

/// <summary>Whether a comparison holds for each pair of consecutive numbers. Returns false if a value isn't a number.</summary>
public abstract class ChainExpression : ListExpression
{
    public override ValueType GetReturnType(Brain brain) => ValueType.Boolean;

    public override Value Evaluate(int id, State state)
    {
        var before = default(float?);
        foreach (var value in Values)
        {
            var known = state.Dereference(value);
            if (known.Type != ValueType.Float || before is { } last && !Fits(last, known.Float))
                return new(false);
            before = known.Float;
        }
        return new(before is not null);
    }

    protected abstract bool Fits(float one, float next);
}
