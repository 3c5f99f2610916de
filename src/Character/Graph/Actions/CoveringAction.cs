using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

/// <summary>Moves in a direction until the character has covered a distance.</summary>
public abstract class CoveringAction : MovingAction
{
    public override void Enter(State state, int layer, ref ActionState values) => values.Position = state.Position;

    protected static AIResult Cover(State state, ref ActionState values, Vector3 way, in Value speed, in Value facing, float distance)
    {
        values.Covered += Vector3.Dot(state.Position - values.Position, way);
        values.Position = state.Position;
        if (values.Covered >= distance)
            return AIResult.Finish();
        state.Face(facing, way);
        state.Move(way, speed);
        return AIResult.Hold();
    }
}
