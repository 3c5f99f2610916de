namespace ZarnCharacter;

/// <summary>Degrees.</summary>
public sealed class AimSettings
{
    /// <summary>Up and down.</summary>
    public float MaxAimAngle = 60f;

    /// <summary>How far shots stray of who moves.</summary>
    public float WalkError = 2.5f,
        RunError = 4f,
        SprintError = 6f;
}
