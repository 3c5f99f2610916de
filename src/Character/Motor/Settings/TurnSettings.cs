namespace ZarnCharacter;

/// <summary>How fast the body turns to where it shall look; a half turn takes about 5 s divided by it.</summary>
public sealed class TurnSettings
{
    public float StandingRotationSpeed = 5f,
        RunningRotationSpeed = 5f;
    public float MeleeIdleRotationSpeed = 7f,
        MeleeAttackRotationSpeed = 10f;
    public float SprintingRotationSpeed = 20f,
        GrenadeRotationSpeed = 20f;
}
