namespace ZarnCharacter;

/// <summary>Releases the grenade.</summary>
public sealed class ThrowAnimation(float moment = 0.5f) : MomentMarker(moment)
{
    private protected override TimedAction ActionOf(CharacterMotor motor) => motor.Throwing;

    private protected override void Trigger(CharacterMotor motor) => motor.InputThrow();
}
