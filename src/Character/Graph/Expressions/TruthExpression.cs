namespace ZarnCharacter.Graph.Expressions;

/// <summary>Checks how many values are true.</summary>
public abstract class TruthExpression : ListExpression
{
    public override ValueType GetReturnType(Brain brain) => ValueType.Boolean;

    public override Value Evaluate(int id, State state)
    {
        var count = 0;
        foreach (var value in Values)
            if (state.Dereference(value).Bool)
                count++;
        return new(Judge(count));
    }

    protected abstract bool Judge(int trueOnes);
}
