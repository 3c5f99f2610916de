/*
 * Accepts any count of true values above zero, so a count of 0 fails.
 */
namespace ZarnCharacter.Graph.Expressions;

public sealed class Or : TruthExpression
{
    protected override string Sign => "or";

    protected override bool Judge(int trueOnes) => trueOnes > 0;
}
