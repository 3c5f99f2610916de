using Rigwork.Core;

namespace ZarnStudios;

public sealed partial class CarDrivePanel
{
    [Authored]
    public TextLabel placeText = null!;

    [Authored]
    public TextLabel timeText = null!;

    [Authored]
    public TextLabel checkpointText = null!;

    [Authored]
    public TextLabel lapText = null!;

    [Runtime]
    int tmpraceCPIndex;

    void ShowRace()
    {
        if (
            RaceModeManager.Instance is not { IsDestroyed: false, spawnedRaceCars: { Count: > RaceModeManager.PlayerSlot } cars } races
            || cars[RaceModeManager.PlayerSlot] is not { spawnedRaceCars: { IsDestroyed: false } car } entry
            || car.GetComponent<CarProperties>() is not { } properties
        )
            return;
        Follow(car.GetComponent<Vehicle>());

        var place = races.GetCurrentPlace(entry) + ".";
        if (place != placeText.Text)
            Pulse(placeText);
        placeText.Text = place;
        timeText.Text = races.GetCurrentTime(car);
        checkpointText.Text = races.GetCheckPoint(car);
        lapText.Text = races.GetLapPoint(car);
        if (!racePanel.ActiveSelf)
            racePanel.SetActive(true);

        if (properties._carData.raceCPIndex == tmpraceCPIndex)
            return;
        tmpraceCPIndex = properties._carData.raceCPIndex;
        Events.GamePlay.EffectCheckPoint.Call();
        Pulse(checkpointText);
    }
}
