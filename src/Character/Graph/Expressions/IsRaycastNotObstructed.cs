/*
 * Tells whether AIUtil.IsObstructed finds nothing between two positions; the line starts at
 * Origin, which needn't be where the character is.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Expressions;

public sealed class IsRaycastNotObstructed : BaseExpression
{
    public Value Origin = new(Vector3.Zero);
    public Value Target = new(Vector3.Zero);

    public override ValueType GetReturnType(Brain brain) => ValueType.Boolean;

    public override Value Evaluate(int id, State state) => new(!AIUtil.IsObstructed(state.GetPosition(Origin), state.GetPosition(Target)));
}
