namespace ZarnStudios;

/// <summary>
/// Zones around a building with rooms, from the street inward. In any other order, the rooms would disappear while the player can still
/// look in.
/// </summary>
public enum BuildingZone
{
    Exit,
    ExitArea,
    EnterArea,
    Inside,
}
