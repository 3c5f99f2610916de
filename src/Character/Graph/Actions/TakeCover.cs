using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

[Success, Failure("Failed"), Allow(ExtensionClass.AimAndFire, ExtensionClass.Crouch)]
public sealed class TakeCover : MovingAction
{
    /// <summary>Distance kept to the cover's ends, in meters.</summary>
    const float EndMargin = 0.4f;

    /// <summary>Distance between the character and the wall, in meters.</summary>
    const float WallDistance = 0.25f;

    /// <summary>
    /// Distance to the cover, in meters, from which the character walks straight there. Paths keep away from walls, so they end before the
    /// cover.
    /// </summary>
    const float DirectWalkDistance = 1f;

    /// <summary>Timeout for getting into cover once the character has arrived, in seconds.</summary>
    const float TimeoutSeconds = 1f;

    public Value Cover = Value.Empty(ValueType.SceneObject);
    public Value Speed = new(CharacterSpeed.Walk);
    public Value Facing = new(CharacterFacing.None);

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        if (state.Actor is not { } actor || CoverSearch.GetCover(state.Dereference(Cover).SceneObject) is not { } cover)
            return AIResult.Failure();
        if (actor.Cover == cover)
            return AIResult.Finish();
        if (values.HasStarted && (values.Time += Time.Delta) > TimeoutSeconds)
            return AIResult.Failure();
        state.Face(Facing);
        var offset = (cover.ClosestPointTo(state.Position, EndMargin, -WallDistance) - state.Position) with { Y = 0f };
        if (offset.Length() > DirectWalkDistance || !cover.IsInFront(state.Position, isRelaxed: true))
        {
            values.HasStarted = false;
            actor.InputMoveTo(state.Position + offset, state.MagnitudeOf(Speed));
            return AIResult.Hold();
        }
        if (!values.HasStarted)
        {
            values.HasStarted = true;
            values.Time = 0f;
        }
        state.Move(State.Unit(offset), new(CharacterSpeed.Walk));
        actor.InputTakeCover();
        return AIResult.Hold();
    }
}
