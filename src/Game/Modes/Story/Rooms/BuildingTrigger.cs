namespace ZarnStudios;

/// <summary>Tells a building of the story when the player enters one of its zones.</summary>
public sealed class BuildingTrigger : MissionTrigger
{
    [Authored]
    public StoryBuilding Building = null!;
    public BuildingZone Zone;

    protected override bool IsForDrivers => false;

    protected override void OnPlayerEntered() => Building.Cross(Zone);
}
