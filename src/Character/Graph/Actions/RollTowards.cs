/*
 * Supplies the horizontal angle from the character to Position, read once when the node is
 * entered.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

[Success]
public sealed class RollTowards : RollingAction
{
    public Value Position = new(Vector3.Zero);

    protected override float AngleOf(State state) => Util.HorizontalAngle(state.GetPosition(Position) - state.Position);
}
