namespace ZarnCharacter;

/// <summary>Metres above somebody's feet at which he is aimed at.</summary>
public sealed class AITargetSettings
{
    public float Min = 1f,
        Max = 1.35f;
}
