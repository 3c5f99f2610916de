namespace ZarnCharacter;

/// <summary>Ends a roll.</summary>
public sealed class RollAnimation(float end = 0.8f) : MomentMarker(end)
{
    private protected override Deed DeedOf(CharacterMotor motor) => motor.Rolling;

    private protected override void Come(CharacterMotor motor) => motor.InputEndRoll();
}
