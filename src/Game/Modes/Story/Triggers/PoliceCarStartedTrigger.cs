using Rigwork.AI;

namespace ZarnStudios;

/// <summary>Police cars that wait at the roadside until the player has come by.</summary>
public sealed class PoliceCarStartedTrigger : MissionTrigger
{
    public SimpleAICar[] policeCars = [];
    /// <summary>Where they wait.</summary>
    [Authored] public Transform[] places = [];

    protected override bool IsForDrivers => true;

    protected override void OnPlayerEntered()
    {
        if (StoryModeManager.Instance.Alive() is not { IsOver: false } missions
            || CarDrivePanel.Instance.Alive() is not { CurrentCar: { IsDestroyed: false } player } display) return;
        display.policeCars = [.. display.policeCars.Union(policeCars.Select(static car => car.Transform))];
        foreach (var car in policeCars)
        {
            car.SceneObject.SetActive(true);
            (car.target, car.Enabled) = (player.Transform, true);
            car.GetComponent<RigidBody>()!.IsKinematic = false;
            Log.Info("PolicecarStarted");
        }
        missions.Advance(MissionStep.Chased);
    }
}
