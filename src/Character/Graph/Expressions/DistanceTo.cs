/*
 * Measures the straight line from the character's position to the target, including any difference
 * in height.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Expressions;

public sealed class DistanceTo : BaseExpression
{
    public Value Target = new(Vector3.Zero);

    public override ValueType GetReturnType(Brain brain) => ValueType.Float;

    public override Value Evaluate(int id, State state) => new(Vector3.Distance(state.Position, state.GetPosition(Target)));
}
