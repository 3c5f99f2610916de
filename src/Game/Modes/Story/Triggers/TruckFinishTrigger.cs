namespace ZarnStudios;

/// <summary>Trigger inside the truck. The mission is won once the door has shut behind the player.</summary>
public sealed class TruckFinishTrigger : MissionTrigger
{
    [Runtime]
    public bool animCompleted;

    [Runtime]
    bool isInside;

    protected override bool IsForDrivers => true;

    protected override void OnEnabled() => Hear(Events.GamePlay.TruckAnimationCompleted, () =>
        {
            animCompleted = true;
            if (isInside)
                Finish();
        });

    protected override void OnPlayerEntered()
    {
        isInside = true;
        if (animCompleted)
            Finish();
    }

    static void Finish()
    {
        if (StoryModeManager.Instance is not { IsDestroyed: false, IsOver: false } missions)
            return;
        Events.GamePlay.TruckMissionCompleted.Call();
        missions.End(won: true);
    }
}
