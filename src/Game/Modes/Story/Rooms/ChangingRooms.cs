namespace ZarnStudios;

/// <summary>Rooms that look different once the player has reached the mission's goal.</summary>
public abstract class ChangingRooms : Component
{
    public SceneObject[] beforeFriendObjects = [];
    public SceneObject[] afterFriendObjects = [];

    /// <summary>Shows the rooms in their current state. They may be loaded again after the goal has been reached.</summary>
    protected override void OnEnabled() => Show(isAfter: StoryModeManager.Instance is { IsDestroyed: false, Step: >= MissionStep.Freed });

    protected void Show(bool isAfter)
    {
        foreach (var one in beforeFriendObjects)
            one.SetActive(!isAfter);
        foreach (var one in afterFriendObjects)
            one.SetActive(isAfter);
    }
}
