namespace ZarnWorld;

/// <summary>The parts of a car that can be replaced.</summary>
public enum CarPart
{
    Hood,
    Skirts,
    FrontBumper,
    RearBumper,
    RearWing,
    Rims,
    Decal,
}
