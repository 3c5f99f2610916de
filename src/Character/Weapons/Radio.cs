namespace ZarnCharacter;

public sealed class Radio : Tool
{
    public override void Use(CharacterMotor motor, bool isAlternate)
    {
        if (!isAlternate)
            motor.SendMessage("OnCallMade");
    }
}
