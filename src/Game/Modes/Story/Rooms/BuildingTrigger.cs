namespace ZarnStudios;

/// <summary>Notices how near the player has come to a building of the story.</summary>
public sealed class BuildingTrigger : MissionTrigger
{
    [Authored]
    public StoryBuilding Building = null!;
    public BuildingZone Zone;

    protected override bool IsForDrivers => false;

    protected override void OnPlayerEntered() => Building.Cross(Zone);
}
