namespace ZarnCharacter.Graph.Expressions;

public sealed class Max : ListExpression
{
    public override Value Evaluate(int id, State state)
    {
        var most = float.NegativeInfinity;
        foreach (var value in Values)
            most = MathF.Max(most, state.Dereference(value).Float);
        return new(Values.Length == 0 ? 0f : most);
    }
}
