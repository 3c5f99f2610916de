namespace ZarnStudios;

/// <summary>Opens the truck when the player approaches.</summary>
public sealed class TruckOpenTrigger : MissionTrigger
{
    [Authored]
    public SceneObject truck = null!;

    protected override bool IsForDrivers => true;

    protected override void OnPlayerEntered()
    {
        truck.SetActive(true);
        Events.GamePlay.TruckOpenedTrigger.Call();
    }
}
