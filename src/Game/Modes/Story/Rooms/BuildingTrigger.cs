namespace ZarnStudios;

/// <summary>Notifies a story building when the player enters one of its zones.</summary>
public sealed class BuildingTrigger : MissionTrigger
{
    [Authored]
    public StoryBuilding Building = null!;
    public BuildingZone Zone;

    protected override bool IsForDrivers => false;

    protected override void OnPlayerEntered() => Building.Cross(Zone);
}
