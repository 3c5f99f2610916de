/*
 * Holds if all later values equal the first.
 */
namespace ZarnCharacter.Graph.Expressions;

public sealed class Equal : EqualityExpression
{
    protected override string Sign => "=";

    /// <summary>
    /// An empty list holds too, since 0 &gt;= -1.
    /// </summary>
    public override Value Evaluate(int id, State state) => new(CountEqual(state) >= Values.Length - 1);
}
