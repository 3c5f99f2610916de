namespace ZarnStudios;

/// <summary>Around a building with rooms, from the street inwards: in any other order the rooms would go while one can still look in.
/// </summary>
public enum BuildingZone
{
    Exit,
    ExitArea,
    EnterArea,
    Inside,
}
