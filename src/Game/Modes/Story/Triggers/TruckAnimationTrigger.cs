namespace ZarnStudios;

/// <summary>At the lorry's rear edge: who comes by here is in.</summary>
public sealed class TruckAnimationTrigger : MissionTrigger
{
    protected override bool IsForDrivers => true;

    protected override void OnPlayerEntered()
    {
        Events.GamePlay.TruckAnimationTrigger.Call();
        SceneObject.SetActive(false);
    }
}
