namespace ZarnCharacter.Graph.Expressions;

/// <summary>An array counts as its elements.</summary>
public sealed class Count : ListExpression
{
    public override Value Evaluate(int id, State state) => new((float)CountAll(state, Values));
}
