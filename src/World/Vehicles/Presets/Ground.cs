namespace ZarnWorld;

/// <summary>What a surface is made of, in the order of the settings' list.</summary>
public enum Ground
{
    Default,
    Asphalt,
    Concrete,
    Kerb,
    Gravel,
    Dirt,
    Grass,
    Sand,
}
