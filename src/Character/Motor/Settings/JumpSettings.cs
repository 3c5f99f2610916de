namespace ZarnCharacter;

public sealed class JumpSettings
{
    /// <summary>m/s up and ahead.</summary>
    public float Strength = 6f,
        Speed = 5f;
    public float CapsuleHeight = 1f;

    /// <summary>Seconds that the legs are drawn up.</summary>
    public float HeightDuration = 0.75f;
    public float RotationSpeed = 50f;
}
