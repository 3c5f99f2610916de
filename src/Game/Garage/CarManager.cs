namespace ZarnStudios;

/// <summary>The cars the player owns.</summary>
public partial class CarManager : Component
{
    public static CarManager? Instance;

    public CarProperties? tmpCurrentCarProperties;
}
