using System.Globalization;
using Rigwork.Core;

namespace ZarnStudios;

/// <remarks>What the player's own driving decides: his finish, what it opens, and the way back to a missed checkpoint.</remarks>
public sealed partial class RaceModeManager
{
    /// <summary>Seconds until he is put back, and from then on until he may be again.</summary>
    const float PutBackSeconds = 3f,
        NextPutBackSeconds = 4f;
    const float MetresBeforeCheckPoint = 8f;

    /// <summary>He is over the line for the last time, and everybody has been told.</summary>
    [Runtime]
    public bool HasPlayerFinished { get; private set; }

    /// <summary>Until he may be put back again.</summary>
    [Runtime]
    bool isPuttingBack;

    SpawnedCarClass? Player => spawnedRaceCars.Count > PlayerSlot ? spawnedRaceCars[PlayerSlot] : null;

    void TellFinish()
    {
        if (
            HasPlayerFinished
            || !IsRace
            || Player is not { spawnedRaceCars: { IsDestroyed: false } car } player
            || car.GetComponent<CarProperties>() is not { _carData.finished: true }
        )
            return;
        // The server has the last word on his place.
        if (IsOnline && NetworkOnlineRaceManager.Instance.Alive()?.HasArrived(car) != true)
            return;
        HasPlayerFinished = true;
        Events.UIGamePlay.RaceFinished.Call(GetCurrentPlace(player) + ".", GetCurrentTime(car));
    }

    /// <summary>A win opens the same place's harder race, and the next place's.</summary>
    void OpenNextRaces()
    {
        if (TitleDataManager.Instance.Alive() is not { } career)
            return;
        career.SaveUnLockedRace((raceIndex + 1).ToString(CultureInfo.InvariantCulture));
        career.SaveUnLockedRace((raceIndex + RacesOfPlace).ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Where he will stand shows in the end: until then he may pass others, or go back and take the missed one.</summary>
    void ResetToCheckPoint(Transform checkPoint)
    {
        if (isPuttingBack)
            return;
        isPuttingBack = true;
        if (GamePlayUIManager.Instance)
            GamePlayUIManager.Instance.ShowMissedCheckPoint();
        CallLater(nameof(PutBack), PutBackSeconds);
    }

    void PutBack()
    {
        CallLater(nameof(AllowPutBack), NextPutBackSeconds);
        if (
            racePrefab.Alive()?.FindMissedCheckPoint() is not { } check
            || Player?.spawnedRaceCars.Alive()?.GetComponent<Vehicle>() is not { } car
        )
            return;
        car.inCheckPoint = true;
        (car.nearCPPathPosition, car.nearCPPathRotation) = (check.Position - check.Forward * MetresBeforeCheckPoint, check.Rotation);
        car.ResetVehicle();
        car.inCheckPoint = false;
    }

    void AllowPutBack() => isPuttingBack = false;
}
