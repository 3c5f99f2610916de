namespace ZarnCharacter;

/// <summary>How to apply a zone's value: as a distance in meters, or as a multiplier for the normal view distance.</summary>
public enum VisibilityType
{
    constant = 0,
    multiplier = 1,
}
