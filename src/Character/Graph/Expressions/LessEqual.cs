/*
 * Allows equal neighbours: 1, 2, 2 passes and 1, 3, 2 fails.
 */
namespace ZarnCharacter.Graph.Expressions;

public sealed class LessEqual : ChainExpression
{
    protected override string Sign => "<=";

    protected override bool Fits(float one, float next) => one <= next;
}
