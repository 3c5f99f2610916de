namespace ZarnWorld;

/// <summary>What something is made of, for whoever steps or shoots on it.</summary>
public enum Surface
{
    Stone,
    Earth,
    Gravel,
    Grass,
    Sand,
    Wood,
    Metal,
    Body,
}
