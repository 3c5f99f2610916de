namespace ZarnCharacter;

/// <summary>Minimum and maximum height of the point to aim at, in meters above the target's feet.</summary>
public sealed class AITargetSettings
{
    public float Min = 1f;
    public float Max = 1.35f;
}
