/*
 * Accepts only a count of true values that equals the length of the list.
 */
namespace ZarnCharacter.Graph.Expressions;

public sealed class And : TruthExpression
{
    protected override string Sign => "and";

    protected override bool Judge(int trueOnes) => trueOnes == Values.Length;
}
