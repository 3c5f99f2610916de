namespace ZarnCharacter;

/// <summary>Seconds between two searches for covers.</summary>
public sealed class CoverUpdateSettings
{
    public float IdleNonCover = 10f,
        IdleCover = 2f,
        MovingNonCover = 0.5f,
        MovingCover = 0.1f;
}
