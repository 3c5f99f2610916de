namespace ZarnCharacter;

/// <summary>How somebody goes behind covers and looks out of them. Metres, degrees, seconds.</summary>
public sealed class CoverSettings
{
    /// <summary>Leans out of the open ends of tall ones.</summary>
    public bool CanUseTallCorners = true;

    /// <summary>Who pushes back within this angle leaves the cover.</summary>
    public float ExitBack = 120f;
    public float LowCapsuleHeight = 0.75f,
        LowAimCapsuleHeight = 1.25f;
    public float LowRotationSpeed = 10f,
        TallRotationSpeed = 15f;

    /// <summary>From his capsule to the wall.</summary>
    public float EnterDistance = 0.15f,
        LeaveDistance = 0.25f,
        ClimbDistance = 0.5f;
    public float MinCrouchDistance = 0.2f,
        MaxCrouchDistance = 1.5f;

    /// <summary>Metres to a cover's open end within which he looks out there.</summary>
    public float CornerAimTriggerDistance = 0.6f;

    /// <summary>How far beside the end of a tall one he stands to fire.</summary>
    public float LeftTallCornerOffset = 0.2f,
        RightTallCornerOffset = 0.2f;

    /// <summary>Between two turns along the wall.</summary>
    public float DirectionChangeDelay = 0.25f;
    public CoverUpdateSettings Update = new();
}
