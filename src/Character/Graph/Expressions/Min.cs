namespace ZarnCharacter.Graph.Expressions;

public sealed class Min : ListExpression
{
    public override Value Evaluate(int id, State state)
    {
        var least = float.PositiveInfinity;
        foreach (var value in Values)
            least = MathF.Min(least, state.Dereference(value).Float);
        return new(Values.Length == 0 ? 0f : least);
    }
}
