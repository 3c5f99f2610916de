namespace ZarnCharacter;

public sealed class SquareFormationSettings
{
    /// <summary>Metres from one to the next.</summary>
    public float Distance = 1.5f;
}
