namespace ZarnCharacter;

/// <summary>Ends a jump, so the character can jump again.</summary>
public sealed class JumpAnimation(float end = 0.75f) : MomentMarker(end)
{
    private protected override TimedAction ActionOf(CharacterMotor motor) => motor.Jumping;

    private protected override void Trigger(CharacterMotor motor) => motor.InputEndJump();
}
