using System.Numerics;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Measures how far its car has come in a race, and for how long it drives.</summary>
public sealed partial class RaceCarProgress : Component
{
    /// <summary>Seconds between two reports to the server; each car has its own, so that they don't come together.</summary>
    const float LeastInterval = 0.2f,
        MostInterval = 0.33f;

    [Runtime]
    public PathManager? pathManager;

    /// <summary>Metres along the track, and with all laps: what the places are worked out from. Behind the start it is below 0.</summary>
    [Runtime]
    public float distanceAlongTrack,
        totalProgress;

    [Runtime]
    public int nearestSegment;

    /// <summary>Race time, seconds.</summary>
    [Runtime]
    public float currentTime;

    /// <summary>Its sum: a float would lose two frames in four minutes.</summary>
    [Runtime]
    double clock;

    [Runtime]
    public float timer,
        rndTimer;

    [Runtime]
    public bool countDownCompleted;

    protected override void OnEnabled() => Hear(Events.UIGamePlay.RaceCountDownCompleted, RaceCountDownCompleted);

    protected override void OnStart()
    {
        if (!pathManager)
            pathManager = PathManager.Instance;
        rndTimer = LeastInterval + Game.Random.NextSingle() * (MostInterval - LeastInterval);
    }

    void RaceCountDownCompleted() => countDownCompleted = true;

    protected override void OnFrame()
    {
        if (
            CurrentRace() is not { } race
            || GetComponent<CarProperties>() is not { } car
            || !pathManager
            || GetComponent<Vehicle>() is not { Enabled: true } vehicle
        )
            return;
        var state = car._carData;
        if (countDownCompleted && !state.finished)
            currentTime = RaceModeManager.Instance!.SecondsRaced?.Invoke() ?? (float)(clock += Time.Delta);
        distanceAlongTrack = pathManager.GetProgressAlongTrack(Transform.Position);
        if (GetComponent<PlayerMatchData>() is { IsWatched: true } shared)
        {
            // What its driver reports is several car lengths old: it tells the lap, and the car is where it is seen.
            totalProgress = shared.totalCarProgress;
            if (pathManager.trackLength > 0f)
                totalProgress += MathF.IEEERemainder(distanceAlongTrack - totalProgress, pathManager.trackLength);
            return;
        }

        timer += Time.Delta;
        nearestSegment = pathManager.nearestSegment;
        TellNear(vehicle);
        totalProgress = pathManager.trackLength * LapsBegun(state, race.raceCheckTriggerArray.Length) + distanceAlongTrack;
        if (timer <= rndTimer)
            return;
        timer = 0f;
        if (GamePlayManager.Mode == GamePlayManager.GameModeEnum.onlineRace && GetComponent<PlayerMatchData>() is { IsOwned: true } own)
            own.CmdUpdateTotalCarProgress(totalProgress);
    }

    /// <summary>
    /// The track begins some way before the line, where a lap is complete: in between a car is in the next lap already, and who
    /// backs out of there, or off the grid, is at the end of the lap before.
    /// </summary>
    int LapsBegun(CarProperties.CarData state, int checkpoints)
    {
        var isInFirstHalf = distanceAlongTrack < 0.5f * pathManager!.trackLength;
        if (state.raceCPIndex + 1 == checkpoints && isInFirstHalf)
            return state.raceLAPPIndex + 1;
        return state.raceCPIndex == 0 && !isInFirstHalf ? state.raceLAPPIndex - 1 : state.raceLAPPIndex;
    }

    static RacePrefab.RaceClass? CurrentRace() =>
        RaceModeManager.IsRace ? RaceModeManager.Instance.Alive()?.racePrefab.Alive()?.raceClass : null;

    /// <summary>Where a reset puts the car.</summary>
    public void GetNear()
    {
        if (GetComponent<Vehicle>() is { } vehicle)
            TellNear(vehicle);
    }

    void TellNear(Vehicle vehicle)
    {
        if (!pathManager)
            return;
        vehicle.nearPathPosition = pathManager.GetClosestPathPoint(Transform.Position);
        vehicle.nearPathRotation = pathManager.SnapCarToPath(Transform.Position);
    }

    public Vector3 GetNearPos()
    {
        var near = pathManager ? pathManager.GetClosestPathPoint(Transform.Position) : Vector3.Zero;
        Log.Detail("Near pos : " + near);
        return near;
    }

    public Quaternion GetNearRot() => pathManager ? pathManager.SnapCarToPath(Transform.Position) : Quaternion.Identity;
}
