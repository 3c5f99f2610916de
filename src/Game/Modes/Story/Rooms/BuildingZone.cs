namespace ZarnStudios;

/// <summary>
/// Zones around a building with rooms, from the street inward. The exit is the outermost, so that the rooms don't disappear while the
/// player can still look in.
/// </summary>
public enum BuildingZone
{
    Exit,
    ExitArea,
    EnterArea,
    Inside,
}
