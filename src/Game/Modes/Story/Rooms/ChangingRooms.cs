namespace ZarnStudios;

/// <summary>Rooms that look different once the player has what he came for.</summary>
public abstract class ChangingRooms : Component
{
    public SceneObject[] beforeFriendObjects = [],
        afterFriendObjects = [];

    /// <summary>They may come anew after it has happened.</summary>
    protected override void OnEnabled() => Show(isAfter: StoryModeManager.Instance is { IsDestroyed: false, Step: >= MissionStep.Freed });

    protected void Show(bool isAfter)
    {
        foreach (var one in beforeFriendObjects)
            one.SetActive(!isAfter);
        foreach (var one in afterFriendObjects)
            one.SetActive(isAfter);
    }
}
