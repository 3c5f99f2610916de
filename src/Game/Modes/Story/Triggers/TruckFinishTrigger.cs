namespace ZarnStudios;

/// <summary>In the lorry. It counts once the door behind the player shuts.</summary>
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
