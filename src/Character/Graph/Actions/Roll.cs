/*
 * Turns Direction into the horizontal angle that the base class stores on entry and rolls along.
 */
namespace ZarnCharacter.Graph.Actions;

[Success]
public sealed class Roll : RollingAction
{
    public Value Direction = new(Graph.Direction.Forward);

    protected override float AngleOf(State state) => Util.HorizontalAngle(state.GetDirection(Direction));
}
