namespace ZarnCharacter;

/// <summary>Tells the motor that the animation of a jump is nearly over. The jump itself ends with a fall or a landing.</summary>
public sealed class JumpAnimation(float end = 0.75f) : MomentMarker(end)
{
    private protected override TimedAction ActionOf(CharacterMotor motor) => motor.Jumping;

    private protected override void Trigger(CharacterMotor motor) => motor.InputEndJump();
}
