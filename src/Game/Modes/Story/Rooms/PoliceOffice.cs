namespace ZarnStudios;

/// <summary>The rooms of mission 1. The first shot sets off the alarm. Opening the cell does so, too, and cuts the power.</summary>
public sealed class PoliceOffice : ChangingRooms
{
    [Authored]
    public SceneObject alarmSystem = null!;

    [Authored]
    public PowerCut power = null!;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Hear(Events.UIGamePlay.Story1FriendsUnlocked, () =>
        {
            Show(isAfter: true);
            alarmSystem.SetActive(true);
            power.Cut();
        });
        Hear(Events.UIGamePlay.FirstShootGun, () => alarmSystem.SetActive(true));
    }
}
