namespace ZarnCharacter;

/// <summary>Ends a roll.</summary>
public sealed class RollAnimation(float end = 0.8f) : MomentMarker(end)
{
    private protected override TimedAction ActionOf(CharacterMotor motor) => motor.Rolling;

    private protected override void Trigger(CharacterMotor motor) => motor.InputEndRoll();
}
