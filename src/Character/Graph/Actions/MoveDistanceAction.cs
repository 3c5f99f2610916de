/*
 * Adds up the progress along the requested direction, update by update, and finishes once it
 * reaches the distance. Enter must store the starting position first, as Cover measures from the
 * position of the previous call.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

/// <summary>Moves in a direction until the character has covered a distance.</summary>
public abstract class MoveDistanceAction : MovingAction
{
    public override void Enter(State state, int layer, ref ActionState values) => values.Position = state.Position;

    protected static AIResult Cover(State state, ref ActionState values, Vector3 direction, in Value speed, in Value facing, float distance)
    {
        // With a unit direction, a 1 m step straight ahead adds 1, a sideways step adds 0 and a
        // step back subtracts.
        values.Covered += Vector3.Dot(state.Position - values.Position, direction);
        values.Position = state.Position;
        if (values.Covered >= distance)
            return AIResult.Finish();
        state.Face(facing, direction);
        state.Move(direction, speed);
        return AIResult.Hold();
    }
}
