namespace ZarnCharacter;

/// <summary>The other use is a call; the normal one films.</summary>
public sealed class Phone : Tool
{
    public Phone() => (HasAlternateAiming, IsAlternateContinuous) = (true, true);

    public override void Use(CharacterMotor motor, bool isAlternate)
    {
        if (isAlternate)
            motor.SendMessage("OnCallMade");
    }
}
