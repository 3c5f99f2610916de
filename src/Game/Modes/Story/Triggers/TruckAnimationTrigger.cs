namespace ZarnStudios;

/// <summary>Trigger inside the truck. A car that reaches it is completely inside.</summary>
public sealed class TruckAnimationTrigger : MissionTrigger
{
    protected override bool IsForDrivers => true;

    protected override void OnPlayerEntered()
    {
        Events.GamePlay.TruckAnimationTrigger.Call();
        SceneObject.SetActive(false);
    }
}
