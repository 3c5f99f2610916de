namespace ZarnStudios;

/// <summary>The player comes to a crossing where a police car waits in the side street.</summary>
public sealed class SideStreetTrigger : MissionTrigger
{
    /// <summary>Where it waits, and its way from there.</summary>
    [Authored]
    public Transform place = null!;

    [Authored]
    public Transform[] way = [];

    [Runtime]
    public SideStreetPatrol? patrol;

    protected override bool IsForDrivers => true;

    protected override void OnPlayerEntered()
    {
        if (StoryModeManager.Instance is { IsDestroyed: false, Step: MissionStep.Chased } && patrol)
            patrol.SetOut();
        patrol = null;
    }
}
