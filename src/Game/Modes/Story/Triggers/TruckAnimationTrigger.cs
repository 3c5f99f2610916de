namespace ZarnStudios;

/// <summary>Trigger at the rear edge of the truck: a player who reaches it is inside.</summary>
public sealed class TruckAnimationTrigger : MissionTrigger
{
    protected override bool IsForDrivers => true;

    protected override void OnPlayerEntered()
    {
        Events.GamePlay.TruckAnimationTrigger.Call();
        SceneObject.SetActive(false);
    }
}
