namespace ZarnCharacter;

public sealed class LineFormationSettings
{
    /// <summary>Metres from one to the next.</summary>
    public float Distance = 1f;
}
