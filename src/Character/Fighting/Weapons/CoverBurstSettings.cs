namespace ZarnCharacter;

/// <summary>Behind a cover he rises first, and stays out for a moment afterwards; seconds.</summary>
public sealed class CoverBurstSettings : BurstSettings
{
    public float IntroDuration = 0.35f,
        OutroDuration = 0.35f;

    public CoverBurstSettings() => (Wait, Duration) = (1f, 0.9f);
}
