namespace ZarnStudios;

/// <summary>Opens a door as the player comes to it. Behind that of a cell somebody waits for him.</summary>
public sealed class DoorTriggerandFriend : MissionTrigger
{
    public bool isFriend;

    [Authored]
    public SlidingLeaf doorAnimation = null!;

    [Runtime]
    bool once = true;

    protected override bool IsForDrivers => false;

    /// <summary>Rooms that come anew know what has happened.</summary>
    protected override void OnStart()
    {
        if (StoryModeManager.Instance is not { IsDestroyed: false, Step: >= MissionStep.Freed })
            return;
        once = false;
        doorAnimation.Jump(open: true);
    }

    protected override void OnPlayerEntered()
    {
        if (!once)
            return;
        once = false;
        doorAnimation.IsOpen = true;
        if (isFriend)
        {
            Events.UIGamePlay.Story1FriendsUnlocked.Call();
            Events.Sound.CellDoorSound.Call();
        }
        else
            Events.Sound.DoorSound.Call();
    }
}
