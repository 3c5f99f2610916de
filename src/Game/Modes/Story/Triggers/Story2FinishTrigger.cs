namespace ZarnStudios;

/// <summary>The end of mission 2's way out.</summary>
public sealed class Story2FinishTrigger : MissionTrigger
{
    protected override bool IsForDrivers => true;

    protected override void OnPlayerEntered()
    {
        if (StoryModeManager.Instance)
            StoryModeManager.Instance.End(won: true);
    }
}
