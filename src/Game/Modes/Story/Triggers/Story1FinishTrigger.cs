namespace ZarnStudios;

/// <summary>End of the escape route of mission 1. In the tutorial, it only ends a lesson.</summary>
public sealed class Story1FinishTrigger : MissionTrigger
{
    const int EvadeLesson = 3;

    [Runtime]
    public bool once = true;

    protected override bool IsForDrivers => true;

    protected override void OnPlayerEntered()
    {
        if (!once)
            return;
        once = false;
        if (PrefManager._Instance.Alive()?.GetTutorialLevel() == EvadeLesson)
            Events.UIGamePlay.TutorialEvade.Call();
        else if (StoryModeManager.Instance)
            StoryModeManager.Instance.End(won: true);
    }
}
