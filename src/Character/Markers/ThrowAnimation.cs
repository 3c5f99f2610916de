namespace ZarnCharacter;

/// <summary>Releases the grenade.</summary>
public sealed class ThrowAnimation(float moment = 0.5f) : MomentMarker(moment)
{
    private protected override Deed DeedOf(CharacterMotor motor) => motor.Throwing;

    private protected override void Come(CharacterMotor motor) => motor.InputThrow();
}
