using Rigwork.Core;

namespace ZarnStudios;

public sealed partial class CarDrivePanel
{
    [Authored] public TextLabel placeText = null!, timeText = null!, checkpointText = null!, lapText = null!;

    /// <summary>Told once for each time that the display comes up.</summary>
    [Runtime] bool raceFinished;
    [Runtime] int tmpraceCPIndex;

    void ShowRace()
    {
        if (RaceModeManager.Instance is not { IsDestroyed: false, spawnedRaceCars: { Count: > RaceModeManager.PlayerSlot } cars } races
            || cars[RaceModeManager.PlayerSlot] is not { spawnedRaceCars: { IsDestroyed: false } car } entry
            || car.GetComponent<CarProperties>() is not { } properties) return;
        Follow(car.GetComponent<Vehicle>());

        var place = races.GetCurrentPlace(entry) + ".";
        if (place != placeText.Text) Pulse(placeText);
        placeText.Text = place;
        timeText.Text = races.GetCurrentTime(car);
        checkpointText.Text = races.GetCheckPoint(car);
        lapText.Text = races.GetLapPoint(car);
        if (!racePanel.ActiveSelf) racePanel.SetActive(true);

        if (properties._carData.raceCPIndex != tmpraceCPIndex)
        {
            tmpraceCPIndex = properties._carData.raceCPIndex;
            Events.GamePlay.EffectCheckPoint.Call();
            Pulse(checkpointText);
        }
        if (!properties._carData.finished || raceFinished) return;
        if (GamePlayManager.Mode == GamePlayManager.GameModeEnum.onlineRace
            && NetworkOnlineRaceManager.Instance.Alive()?.HasArrived(car) != true) return; // The server has the last word on his place.
        raceFinished = true;
        Events.UIGamePlay.RaceFinished.Call(placeText.Text, timeText.Text);
    }
}
