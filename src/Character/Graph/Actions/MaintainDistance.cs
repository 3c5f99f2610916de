using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

[Allow(ExtensionClass.AimAndFire, ExtensionClass.Crouch)]
public sealed class MaintainDistance : MovingAction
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
    public Value Facing = new(CharacterFacing.None);

    public override void Enter(State state, int layer, ref ActionState values) => values.Position = state.Position;

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        state.Face(Facing);
        Extensions.MaintainDistanceExtension.Keep(
            state,
            Position,
            MinDistance,
            MaxDistance,
            ChargeDistance,
            AvoidSpeed,
            FollowSpeed,
            ChargeSpeed
        );
        return AIResult.Hold();
    }
}
