namespace ZarnCharacter;

/// <summary>Angles for aiming, in degrees.</summary>
public sealed class AimSettings
{
    /// <summary>Maximum angle up and down.</summary>
    public float MaxAimAngle = 60f;

    /// <summary>Additional spread of the shots while walking.</summary>
    public float WalkError = 2.5f;

    /// <summary>Additional spread of the shots while running.</summary>
    public float RunError = 4f;

    /// <summary>Additional spread of the shots while sprinting.</summary>
    public float SprintError = 6f;
}
