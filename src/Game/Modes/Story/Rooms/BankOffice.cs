namespace ZarnStudios;

/// <summary>The rooms of mission 2. The first shot sets off the alarm, and so does taking the money.</summary>
public sealed class BankOffice : ChangingRooms
{
    [Authored]
    public SceneObject alarmSystem = null!;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Hear(Events.GamePlay.BaggTrigger, _ =>
        {
            Show(isAfter: true);
            alarmSystem.SetActive(true);
        });
        Hear(Events.UIGamePlay.FirstShootGun, () => alarmSystem.SetActive(true));
    }
}
