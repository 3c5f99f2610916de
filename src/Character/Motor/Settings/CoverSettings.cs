namespace ZarnCharacter;

/// <summary>Settings for taking cover and leaning out, in meters, degrees, and seconds.</summary>
public sealed class CoverSettings
{
    /// <summary>Whether the character leans out at the open ends of tall covers.</summary>
    public bool CanUseTallCorners = true;

    /// <summary>Movement away from the wall takes the character out of cover if its direction is within a sector of this width.</summary>
    public float ExitBack = 120f;

    public float LowCapsuleHeight = 0.75f;
    public float LowAimCapsuleHeight = 1.25f;
    public float LowRotationSpeed = 10f;
    public float TallRotationSpeed = 15f;

    /// <summary>Distance from the capsule to a wall within which the character can take cover.</summary>
    public float EnterDistance = 0.15f;

    /// <summary>Distance from the capsule to the wall beyond which the character leaves the cover.</summary>
    public float LeaveDistance = 0.25f;

    /// <summary>Distance from the capsule to a wall within which the character can climb it.</summary>
    public float ClimbDistance = 0.5f;

    public float MinCrouchDistance = 0.2f;
    public float MaxCrouchDistance = 1.5f;

    /// <summary>Distance to a cover's open end within which a character that takes cover turns toward that end.</summary>
    public float CornerAimTriggerDistance = 0.6f;

    /// <summary>How far beside the left end of a tall cover the character stands to fire.</summary>
    public float LeftTallCornerOffset = 0.2f;

    /// <summary>How far beside the right end of a tall cover the character stands to fire.</summary>
    public float RightTallCornerOffset = 0.2f;

    /// <summary>Minimum time between two turns along a low cover.</summary>
    public float DirectionChangeDelay = 0.25f;

    public CoverUpdateSettings Update = new();
}
