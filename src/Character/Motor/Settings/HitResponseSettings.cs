namespace ZarnCharacter;

public sealed class HitResponseSettings
{
    /// <summary>Seconds between two reactions.</summary>
    public float Wait = 0.5f;
}
