/*
 * Negates IsVisible for a position, which is resolved first and may come from an object.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Expressions;

public sealed class IsPositionObstructed : SightExpression
{
    public Value Target = new(Vector3.Zero);

    public override Value Evaluate(int id, State state) => new(!IsVisible(state, state.GetPosition(Target)));
}
