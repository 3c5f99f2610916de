namespace ZarnCharacter;

public sealed class RollSettings
{
    public float CapsuleHeight = 1f,
        RotationSpeed = 10f;
}
