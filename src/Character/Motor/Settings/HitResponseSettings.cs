namespace ZarnCharacter;

public sealed class HitResponseSettings
{
    /// <summary>Seconds between two reactions.</summary>
    public float Wait = 0.5f;
    /// <summary>Degrees that the body gives way by.</summary>
    public float Strength = 20f;
}
