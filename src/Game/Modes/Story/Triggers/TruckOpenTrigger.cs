namespace ZarnStudios;

/// <summary>The lorry sees the player come.</summary>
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
