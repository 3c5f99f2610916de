namespace ZarnStudios;

/// <summary>End of the escape route of mission 2.</summary>
public sealed class Story2FinishTrigger : MissionTrigger
{
    protected override bool IsForDrivers => true;

    protected override void OnPlayerEntered()
    {
        if (StoryModeManager.Instance)
            StoryModeManager.Instance.End(won: true);
    }
}
