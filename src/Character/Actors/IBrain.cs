namespace ZarnCharacter;

/// <summary>Decides for a figure that nobody's hands drive.</summary>
public interface IBrain
{
    /// <summary>Whom it fights; null while there is nobody.</summary>
    BaseActor? Threat { get; }
}
