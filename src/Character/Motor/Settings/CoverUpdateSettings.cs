namespace ZarnCharacter;

/// <summary>Time between two searches for covers, in seconds.</summary>
public sealed class CoverUpdateSettings
{
    public float IdleNonCover = 10f;
    public float IdleCover = 2f;
    public float MovingNonCover = 0.5f;
    public float MovingCover = 0.1f;
}
