using System.Numerics;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Measures how far its car has come in a race, and for how long it drives.</summary>
public sealed partial class RaceCarProgress : Component
{
    /// <summary>Seconds between two reports to the server; each car has its own, so that they don't come together.</summary>
    const float LeastInterval = 0.2f, MostInterval = 0.33f;

    [Runtime] public PathManager? pathManager;
    [Runtime] public int lap;
    /// <summary>Metres along the track, and with all laps: what the places are worked out from.</summary>
    [Runtime] public float distanceAlongTrack, totalProgress;
    [Runtime] public int nearestSegment;
    /// <summary>Race time, seconds.</summary>
    [Runtime] public float currentTime;
    /// <summary>Its sum: a float would lose two frames in four minutes.</summary>
    [Runtime] double clock;
    [Runtime] public float prevDistance, timer, rndTimer;
    [Runtime] public bool countDownCompleted;

    protected override void OnEnabled() => Hear(Events.UIGamePlay.RaceCountDownCompleted, RaceCountDownCompleted);

    protected override void OnStart()
    {
        if (!pathManager) pathManager = PathManager.Instance;
        rndTimer = LeastInterval + Game.Random.NextSingle() * (MostInterval - LeastInterval);
        prevDistance = 0f;
    }

    void RaceCountDownCompleted() => countDownCompleted = true;

    protected override void OnFrame()
    {
        if (CurrentRace() is not { } race || GetComponent<CarProperties>() is not { } car || !pathManager
            || GetComponent<Vehicle>() is not { Enabled: true } vehicle) return;
        var state = car._carData;
        if (countDownCompleted)
        {
            if (!state.finished) currentTime = (float)(clock += Time.Delta);
            if (lap != 0 && lap == state.totalLap + 1)
            {
                countDownCompleted = false;
                return;
            }
        }

        timer += Time.Delta;
        distanceAlongTrack = pathManager.GetProgressAlongTrack(Transform.Position);
        nearestSegment = pathManager.nearestSegment;
        TellNear(vehicle);

        var hasAllCheckpoints = race.raceCheckTriggerArray.Length == state.raceCPIndex + 1;
        if (hasAllCheckpoints && distanceAlongTrack < prevDistance - 0.5f * pathManager.trackLength) lap++;
        totalProgress = pathManager.trackLength * lap + distanceAlongTrack;
        if (timer > rndTimer) timer = 0f;
        prevDistance = distanceAlongTrack;
    }

    static RacePrefab.RaceClass? CurrentRace() =>
        GamePlayManager.Mode == GamePlayManager.GameModeEnum.race
            ? RaceModeManager.Instance.Alive()?.racePrefab.Alive()?.raceClass : null;

    /// <summary>Where a reset puts the car.</summary>
    public void GetNear()
    {
        if (GetComponent<Vehicle>() is { } vehicle) TellNear(vehicle);
    }

    void TellNear(Vehicle vehicle)
    {
        if (!pathManager) return;
        vehicle.nearPathPosition = pathManager.GetClosestPathPoint(Transform.Position);
        vehicle.nearPathRotation = pathManager.SnapCarToPath(Transform.Position);
    }

    public Vector3 GetNearPos()
    {
        var near = pathManager ? pathManager.GetClosestPathPoint(Transform.Position) : Vector3.Zero;
        Log.Info("Near pos : " + near);
        return near;
    }

    public Quaternion GetNearRot() => pathManager ? pathManager.SnapCarToPath(Transform.Position) : Quaternion.Identity;
}
