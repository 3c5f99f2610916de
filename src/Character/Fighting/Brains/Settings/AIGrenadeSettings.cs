namespace ZarnCharacter;

/// <summary>When somebody throws grenades.</summary>
public sealed class AIGrenadeSettings
{
    public int GrenadeCount = 1;

    /// <summary>Seconds before the first, between two looks whether one would do, and between two throws.</summary>
    public float FirstCheckDelay = 5f,
        CheckInterval = 2f,
        Interval = 10f;

    /// <summary>Metres by which it may miss, and that friends must be away from where it lands.</summary>
    public float MaxRadius = 5f,
        AvoidDistance = 8f;
}
