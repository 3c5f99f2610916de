/*
 * Holds for strictly rising numbers: 1, 2, 3 passes and 1, 2, 2 fails.
 */
namespace ZarnCharacter.Graph.Expressions;

public sealed class Less : ChainExpression
{
    protected override string Sign => "<";

    protected override bool Fits(float one, float next) => one < next;
}
