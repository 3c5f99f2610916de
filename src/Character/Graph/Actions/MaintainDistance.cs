using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

[Allow(ExtensionClass.AimAndFire, ExtensionClass.Crouch)]
public sealed class MaintainDistance : MovingAction
{
    public Value Position = new(Vector3.Zero);

    /// <summary>Metres between which it stands still, and from which on it hurries.</summary>
    public Value MinDistance = new(1f),
        MaxDistance = new(2.5f),
        ChargeDistance = new(6f);
    public Value AvoidSpeed = new(CharacterSpeed.Walk),
        FollowSpeed = new(CharacterSpeed.Run),
        ChargeSpeed = new(CharacterSpeed.Sprint);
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
