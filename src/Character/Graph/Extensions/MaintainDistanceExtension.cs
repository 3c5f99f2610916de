using System.Numerics;

namespace ZarnCharacter.Graph.Extensions;

[Extension(ExtensionClass.Move)]
public sealed class MaintainDistanceExtension : BaseExtension
{
    public Value Position = new(Vector3.Zero);

    /// <summary>Metres between which it stands still, and from which on it hurries.</summary>
    public Value MinDistance = new(1f),
        MaxDistance = new(2.5f),
        ChargeDistance = new(6f);
    public Value AvoidSpeed = new(CharacterSpeed.Walk),
        FollowSpeed = new(CharacterSpeed.Run),
        ChargeSpeed = new(CharacterSpeed.Sprint);

    public override void Update(State state, int layer, ref ExtensionState values) =>
        Keep(state, Position, MinDistance, MaxDistance, ChargeDistance, AvoidSpeed, FollowSpeed, ChargeSpeed);

    public override void End(State state, int layer, ref ExtensionState values) => state.Actor?.InputStopMoving();

    internal static void Keep(
        State state,
        in Value position,
        in Value least,
        in Value most,
        in Value charge,
        in Value avoidSpeed,
        in Value followSpeed,
        in Value chargeSpeed
    )
    {
        var place = state.GetPosition(position);
        var distance = Vector3.Distance(state.Position, place);
        if (distance > state.Dereference(charge).Float)
            state.Actor?.InputMoveTo(place, state.MagnitudeOf(chargeSpeed));
        else if (distance > state.Dereference(most).Float)
            state.Actor?.InputMoveTo(place, state.MagnitudeOf(followSpeed));
        else
        {
            // It would walk on to where the other one was.
            state.Actor?.InputStopMoving();
            if (distance < state.Dereference(least).Float)
                state.Move(State.Unit(state.Position - place), avoidSpeed);
        }
    }
}
