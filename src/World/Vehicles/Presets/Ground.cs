namespace ZarnWorld;

/// <summary>Material of a surface, in the order of the settings' list.</summary>
public enum Ground
{
    Default,
    Asphalt,
    Concrete,
    Curb,
    Gravel,
    Dirt,
    Grass,
    Sand,
}
