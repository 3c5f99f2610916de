namespace ZarnCharacter;

/// <summary>How fast the body turns to its target. A turn takes about 5 seconds divided by this value.</summary>
public sealed class TurnSettings
{
    public float StandingRotationSpeed = 5f;
    public float RunningRotationSpeed = 5f;
    public float MeleeIdleRotationSpeed = 7f;
    public float MeleeAttackRotationSpeed = 10f;
    public float SprintingRotationSpeed = 20f;
    public float GrenadeRotationSpeed = 20f;
}
