namespace ZarnCharacter;

public sealed class RollSettings
{
    public float CapsuleHeight = 1f;
    public float RotationSpeed = 10f;
}
