namespace ZarnCharacter;

/// <summary>How a zone's value counts: as a distance in meters, or as a factor of the normal view distance.</summary>
public enum VisibilityType
{
    constant = 0,
    multiplier = 1,
}
