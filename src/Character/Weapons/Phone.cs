namespace ZarnCharacter;

/// <summary>A phone. The normal use films, the alternate use makes a call.</summary>
public sealed class Phone : Tool
{
    public Phone() => (HasAlternateAiming, IsAlternateContinuous) = (true, true);

    public override void Use(CharacterMotor motor, bool isAlternate)
    {
        if (isAlternate)
            motor.SendMessage("OnCallMade");
    }
}
