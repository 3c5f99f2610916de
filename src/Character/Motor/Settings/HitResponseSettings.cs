namespace ZarnCharacter;

public sealed class HitResponseSettings
{
    /// <summary>Minimum time between two reactions, in seconds.</summary>
    public float Wait = 0.5f;
}
