namespace ZarnCharacter;

/// <summary>How a zone's value counts: as metres, or as a share of what one would see.</summary>
public enum VisibilityType
{
    constant = 0,
    multiplier = 1,
}
