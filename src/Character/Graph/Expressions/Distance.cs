/*
 * Measures the straight line between two positions, so a difference in height counts as well;
 * swapping A and B changes nothing.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Expressions;

public sealed class Distance : BaseExpression
{
    public Value A = new(Vector3.Zero);
    public Value B = new(Vector3.Zero);

    public override ValueType GetReturnType(Brain brain) => ValueType.Float;

    public override Value Evaluate(int id, State state) => new(Vector3.Distance(state.GetPosition(A), state.GetPosition(B)));
}
