/*
 * Resolves the position, which may be given as an object, and lets
 * AIUtil.GetClosestStandablePosition find the place to stand.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Expressions;

public sealed class GroundPositionAt : BaseExpression
{
    public Value Position = new(Vector3.Zero);

    public override ValueType GetReturnType(Brain brain) => ValueType.Vector3;

    public override Value Evaluate(int id, State state) => new(AIUtil.GetClosestStandablePosition(state.GetPosition(Position)));
}
