namespace ZarnStudios;

/// <summary>The rooms of mission 1. The first shot sets off the alarm.</summary>
public sealed class PoliceOffice : ChangingRooms
{
    [Authored] public SceneObject alarmSystem = null!;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Hear(Events.UIGamePlay.Story1FriendsUnlocked, () => Show(isAfter: true));
        Hear(Events.UIGamePlay.FirstShootGun, () => alarmSystem.SetActive(true));
    }
}
