namespace ZarnWorld;

/// <summary>What a surface is made of. Determines footsteps and impacts.</summary>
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
