namespace ZarnWorld;

/// <summary>Material of a surface. Each value is an index into the settings' list of grounds.</summary>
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
