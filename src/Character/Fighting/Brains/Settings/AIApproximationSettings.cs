namespace ZarnCharacter;

/// <summary>How well somebody hears where a noise comes from, metres.</summary>
public sealed class AIApproximationSettings
{
    public float Min,
        Max = 10f,
        MinDistance = 5f,
        MaxDistance = 30f;

    /// <summary>How far off he may be.</summary>
    public float Get(float distance) => Min + (Max - Min) * Math.Clamp((distance - MinDistance) / (MaxDistance - MinDistance), 0f, 1f);
}
