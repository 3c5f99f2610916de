/*
 * Moves the character straight away from Position, recomputing the direction on each update.
 * Update always holds, so the movement lasts until the graph leaves the node and the inherited
 * Exit stops it.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

[Success, Allow(ExtensionClass.AimAndFire, ExtensionClass.Crouch)]
public sealed class MoveFrom : MovingAction
{
    public Value Position = new(Vector3.Zero);
    public Value Speed = new(CharacterSpeed.Walk);
    public Value Facing = new(CharacterFacing.None);

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        var direction = State.Unit(state.Position - state.GetPosition(Position));
        state.Face(Facing, direction);
        state.Move(direction, Speed);
        return AIResult.Hold();
    }
}
