using System.Numerics;

namespace ZarnCharacter.Graph.Extensions;

[Extension(ExtensionClass.Move)]
public sealed class MaintainDistanceExtension : BaseExtension
{
    public Value Position = new(Vector3.Zero);

    /// <summary>Distance to <see cref="Position"/>, in meters, below which the character backs away.</summary>
    public Value MinDistance = new(1f);

    /// <summary>Distance to <see cref="Position"/>, in meters, above which the character follows.</summary>
    public Value MaxDistance = new(2.5f);

    /// <summary>Distance to <see cref="Position"/>, in meters, above which the character follows at <see cref="ChargeSpeed"/>.</summary>
    public Value ChargeDistance = new(6f);

    public Value AvoidSpeed = new(CharacterSpeed.Walk);
    public Value FollowSpeed = new(CharacterSpeed.Run);
    public Value ChargeSpeed = new(CharacterSpeed.Sprint);

    public override void Update(State state, int layer, ref ExtensionState values) =>
        Keep(state, Position, MinDistance, MaxDistance, ChargeDistance, AvoidSpeed, FollowSpeed, ChargeSpeed);

    public override void End(State state, int layer, ref ExtensionState values) => state.Actor?.InputStopMoving();

    internal static void Keep(
        State state,
        in Value position,
        in Value minDistance,
        in Value maxDistance,
        in Value chargeDistance,
        in Value avoidSpeed,
        in Value followSpeed,
        in Value chargeSpeed
    )
    {
        var target = state.GetPosition(position);
        var distance = Vector3.Distance(state.Position, target);
        if (distance > state.Dereference(chargeDistance).Float)
            state.Actor?.InputMoveTo(target, state.MagnitudeOf(chargeSpeed));
        else if (distance > state.Dereference(maxDistance).Float)
            state.Actor?.InputMoveTo(target, state.MagnitudeOf(followSpeed));
        else
        {
            // Otherwise the character would continue to the last position that it was sent to.
            state.Actor?.InputStopMoving();
            if (distance < state.Dereference(minDistance).Float)
                state.Move(State.Unit(state.Position - target), avoidSpeed);
        }
    }
}
