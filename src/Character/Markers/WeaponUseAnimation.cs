namespace ZarnCharacter;

/// <summary>Triggers the effect of a tool.</summary>
public sealed class WeaponUseAnimation(float moment = 0.5f) : MomentMarker(moment)
{
    private protected override TimedAction ActionOf(CharacterMotor motor) => motor.ToolUse;

    private protected override void Trigger(CharacterMotor motor) => motor.InputUseWeapon();

    public override void OnEntered(Animator animator)
    {
        base.OnEntered(animator);
        if (MotorOf(animator) is { } motor)
            motor.internalIsToolAnimation = true;
    }

    public override void OnLeft(Animator animator)
    {
        base.OnLeft(animator);
        if (MotorOf(animator) is { } motor)
            motor.internalIsToolAnimation = false;
    }
}
