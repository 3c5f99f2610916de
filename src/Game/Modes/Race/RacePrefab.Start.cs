using System.Collections;
using Rigwork.AI;
using Rigwork.Core;

namespace ZarnStudios;

/// <remarks>From the countdown to the start.</remarks>
public sealed partial class RacePrefab
{
    /// <summary>Seconds between checks for the end of a camera shot.</summary>
    const float ShotPoll = 0.1f;

    /// <summary>Extra time, in seconds, after which a camera shot that hasn't ended is skipped.</summary>
    const float ShotGrace = 1f;

    /// <summary>Number of frames rendered before the loading page disappears. The first frames of a place take longest.</summary>
    public const int CoveredPictures = 2;

    /// <summary>True once the loading page no longer covers the race.</summary>
    [Runtime]
    public bool IsUncovered { get; private set; }

    void RaceCountDownStarted()
    {
        if (raceClass.countDownTxt)
            raceClass.countDownTxt.SceneObject.SetActive(false);
        StartRoutine(Start());
    }

    IEnumerator Start()
    {
        var races = RaceModeManager.Instance!;
        if (startCameraManager)
            startCameraManager.SceneObject.SetActive(true);
        startCamera.Alive()?.SceneObject.SetActive(true);
        yield return Wait.Seconds(0.3f);
        var shots = startCameraManager ? startCameraManager.cameraAnimArray : [];
        if (shots.Length > 0)
        {
            shots[^1].SceneObject.SetActive(true);
            for (var i = 0; i < CoveredPictures; i++)
                yield return null;
        }
        GamePlayUIManager.Uncover();
        IsUncovered = true;
        var engines = StartRoutine(IdleOnGrid());
        for (var i = shots.Length - 1; i >= 0; i--)
        {
            var shot = shots[i];
            shot.SceneObject.SetActive(true);
            // A shot that never ends must not hold up the start.
            for (var left = shot.time + ShotGrace; !shot.tweenCompleted && left > 0f && !races.IsStartDue; left -= ShotPoll)
                yield return Wait.Seconds(MathF.Min(ShotPoll, races.SecondsToStart?.Invoke() ?? ShotPoll));
            shot.SceneObject.SetActive(false);
        }
        while (races.SecondsToStart?.Invoke() > 0f)
            yield return null; // All players start at the same moment.
        startCamera.Alive()?.SceneObject.SetActive(false);
        StopRoutine(engines);
        LetGo();
        yield return Wait.Seconds(0.5f);
        if (
            GarageCameraManager.Instance?.carDriveCamera?.Alive() is { } camera
            && camera.GetComponentInParent<VehicleFollower>(includeInactive: true) is { } follower
        )
            follower.Weight = 1f;
    }

    static IEnumerator IdleOnGrid()
    {
        while (RaceModeManager.Instance.Alive() is { } races)
        {
            races.carGO.Alive()?.GetComponent<Vehicle>()?.IdleAloud();
            foreach (var rival in races.raceCars)
                rival.Alive()?.GetComponent<Vehicle>()?.IdleAloud();
            yield return null;
        }
    }

    /// <summary>Starts all cars in the same frame.</summary>
    void LetGo()
    {
        if (RaceModeManager.Instance.Alive() is not { } races)
            return;
        carGO = races.carGO;
        if (carGO && carGO.GetComponent<Vehicle>() is { } own)
            Drive(own);
        foreach (var rival in races.raceCars)
        {
            if (!rival)
                continue;
            if (rival.GetComponent<VehicleAIPathFollower>() is { } driver)
                driver.Enabled = true;
            if (rival.GetComponent<Vehicle>() is { } vehicle)
                Drive(vehicle);
        }
        if (carGO && carGO.GetComponent<RigidBody>() is { } body)
            body.IsKinematic = false;
        Events.UIGamePlay.RaceCountDownCompleted.Call();
    }

    internal static void Drive(Vehicle vehicle)
    {
        vehicle.Enabled = vehicle.raceCountDownCompleted = true;
        vehicle.RefreshAIBehaviours();
        vehicle.RunEngine();
    }
}
