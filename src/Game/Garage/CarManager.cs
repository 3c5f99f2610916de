namespace ZarnStudios;

/// <summary>The cars the player owns.</summary>
public partial class CarManager : Component
{
    public static CarManager? Instance;

    /// <summary>The chosen one, and the one the player drives.</summary>
    public CarProperties? tmpCurrentCarProperties, currentCarProperties;
    /// <summary>The current car is known.</summary>
    public bool carItemEquipped;
}
