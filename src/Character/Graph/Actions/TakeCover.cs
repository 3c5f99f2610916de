namespace ZarnCharacter.Graph.Actions;

[Success, Failure("Failed"), Allow(ExtensionClass.AimAndFire, ExtensionClass.Crouch)]
public sealed class TakeCover : MovingAction
{
    const float Margin = 0.1f, Near = 0.7f;
    /// <summary>Seconds to get behind it, once there.</summary>
    const float Patience = 1f;

    public Value Cover = Value.Empty(ValueType.SceneObject), Speed = new(CharacterSpeed.Walk), Facing = new(CharacterFacing.None);

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        if (state.Actor is not { } actor || CoverSearch.GetCover(state.Dereference(Cover).SceneObject) is not { } cover)
            return AIResult.Failure();
        if (actor.Cover == cover) return AIResult.Finish();
        if (values.HasStarted && (values.Time += Time.Delta) > Patience) return AIResult.Failure();
        var place = cover.ClosestPointTo(state.Position, Margin, Margin);
        if (((place - state.Position) with { Y = 0f }).Length() <= Near)
        {
            if (!values.HasStarted) (values.HasStarted, values.Time) = (true, 0f);
            actor.InputTakeCover();
        }
        else values.HasStarted = false;
        state.Face(Facing);
        actor.InputMoveTo(place, state.MagnitudeOf(Speed));
        return AIResult.Hold();
    }
}
