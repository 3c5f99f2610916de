namespace ZarnCharacter;

/// <summary>Puts the weapon in the character's hand, and then makes it ready.</summary>
/// <param name="grab">Normalized time at which the hand takes the weapon.</param>
/// <param name="end">Normalized time at which the weapon is ready.</param>
public sealed class EquipAnimation(float grab = 0.5f, float end = 0.9f) : MomentMarker(end)
{
    private protected override TimedAction ActionOf(CharacterMotor motor) => motor.Equipping;

    private protected override void Trigger(CharacterMotor motor)
    {
        motor.InputGrabWeapon();
        motor.InputFinishEquip();
    }

    public override void OnUpdated(Animator animator, float share)
    {
        if (share >= grab && MotorOf(animator) is { Equipping.IsShown: true } motor)
            motor.InputGrabWeapon();
        base.OnUpdated(animator, share);
    }
}
