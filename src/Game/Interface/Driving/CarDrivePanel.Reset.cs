using Rigwork;
using Rigwork.Base;
using Rigwork.Core;
using static ZarnStudios.GamePlayManager;

namespace ZarnStudios;

public sealed partial class CarDrivePanel
{
    /// <summary>The car of the race that the next reset is about.</summary>
    [Runtime]
    public int resetCarIndex;

    public void ResetCarOnButton()
    {
        if (RaceModeManager.IsRace)
            resetCarIndex = RaceModeManager.PlayerSlot;
        ResetVehicle();
    }

    /// <summary>Back onto the road; in a parking level back to its start.</summary>
    public void ResetVehicle()
    {
        Events.UIGamePlay.ResetCar.Call();
        var car = RaceModeManager.IsRace ? CarOfRace(resetCarIndex) : ToolkitBehaviour.Manager.Alive()?.PlayerVehicle;
        if (!car)
            return;
        car.ResetVehicle();
    }

    static Vehicle? CarOfRace(int index) =>
        RaceModeManager.Instance.Alive()?.spawnedRaceCars.ElementAtOrDefault(index)?.spawnedRaceCars.Alive()?.GetComponent<Vehicle>();

    /// <summary>A parking level has no track that a car could be put back on: whoever resets it gets here.</summary>
    static void TellStart(Vehicle car)
    {
        if (ParkModeManager.Instance.Alive()?.parkPrefab.Alive()?.parkClass.parkSpawnPoints is not [var start, ..])
            return;
        (car.nearPathPosition, car.nearPathRotation) = (start.Position, start.Rotation);
    }
}
