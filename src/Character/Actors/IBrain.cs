namespace ZarnCharacter;

/// <summary>The AI that controls a character.</summary>
public interface IBrain
{
    /// <summary>The enemy that the character fights; null if there is none.</summary>
    BaseActor? Threat { get; }
}
