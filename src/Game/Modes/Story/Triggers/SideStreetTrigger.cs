namespace ZarnStudios;

/// <summary>Sends a police car out of a side street when the player approaches the intersection during the chase.</summary>
public sealed class SideStreetTrigger : MissionTrigger
{
    /// <summary>Where the police car waits.</summary>
    [Authored]
    public Transform place = null!;

    /// <summary>Path of the police car out of the side street.</summary>
    [Authored]
    public Transform[] waypoints = [];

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
