namespace ZarnCharacter.Graph.Expressions;

/// <summary>Number of values, including the elements of arrays.</summary>
public sealed class Count : ListExpression
{
    public override Value Evaluate(int id, State state) => new((float)CountAll(state, Values));
}
