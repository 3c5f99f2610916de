namespace ZarnCharacter;

/// <summary>Puts the weapon into its holster.</summary>
public sealed class UnequipAnimation(float put = 0.6f) : MomentMarker(put)
{
    private protected override TimedAction ActionOf(CharacterMotor motor) => motor.Unequipping;

    private protected override void Trigger(CharacterMotor motor) => motor.InputUnequip();
}
