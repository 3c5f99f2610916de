using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

/// <summary>Goes to a point.</summary>
public abstract class ArrivingAction : MovingAction
{
    /// <summary>Metres above or below, and along the ground, that count as there.</summary>
    const float SameFloor = 1f,
        Near = 0.4f;

    public Value Speed = new(CharacterSpeed.Walk),
        Facing = new(CharacterFacing.None);

    protected AIResult GoTo(State state, Vector3 place)
    {
        var away = place - state.Position;
        if (MathF.Abs(away.Y) <= SameFloor && (away with { Y = 0f }).Length() <= Near)
            return AIResult.Finish();
        state.Face(Facing);
        state.Actor?.InputMoveTo(place, state.MagnitudeOf(Speed));
        return AIResult.Hold();
    }
}
