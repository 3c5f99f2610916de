using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

/// <summary>Moves to a point.</summary>
public abstract class ArrivingAction : MovingAction
{
    /// <summary>Height difference to the target, in meters, within which the character has arrived.</summary>
    const float SameFloor = 1f;

    /// <summary>Horizontal distance to the target, in meters, within which the character has arrived.</summary>
    const float Near = 0.4f;

    public Value Speed = new(CharacterSpeed.Walk);
    public Value Facing = new(CharacterFacing.None);

    protected AIResult GoTo(State state, Vector3 target)
    {
        var offset = target - state.Position;
        if (MathF.Abs(offset.Y) <= SameFloor && (offset with { Y = 0f }).Length() <= Near)
            return AIResult.Finish();
        state.Face(Facing);
        state.Actor?.InputMoveTo(target, state.MagnitudeOf(Speed));
        return AIResult.Hold();
    }
}
