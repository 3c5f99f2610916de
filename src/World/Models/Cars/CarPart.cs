namespace ZarnWorld;

/// <summary>What can be fitted to a car.</summary>
public enum CarPart
{
    Bonnet,
    Skirts,
    FrontBumper,
    RearBumper,
    RearWing,
    Rims,
    Decal,
}
