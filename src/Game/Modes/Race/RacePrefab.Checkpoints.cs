namespace ZarnStudios;

/// <summary>Checkpoints during the race, and the pictures of the finish.</summary>
public sealed partial class RacePrefab
{
    /// <summary>Metres before the line: so far one may back off the grid.</summary>
    const float BehindGrid = 150f;

    [Runtime]
    CheckPointPrefab? finishMarker;

    protected override void OnStart()
    {
        if (raceClass.countDownTxt)
            raceClass.countDownTxt.SceneObject.SetActive(false);
        foreach (var check in raceClass.raceCheckTriggerArray)
        {
            check.totalLap = raceClass.lapCount;
            if (checkPointPrefab)
                Mark(check, checkPointPrefab);
        }
    }

    void Mark(RaceCheckTrigger check, CheckPointPrefab template)
    {
        var place = check.Transform;
        var marker = SceneObject.Instantiate(template, place.Position, place.Rotation, place);
        var isFinish = check.pointIndex == 0;
        marker.checkPointTxt.Say(isFinish ? CheckPointPrefab.Finish : "CheckPoint");
        marker.SceneObject.SetActive(!isFinish);
        if (isFinish)
            finishMarker = marker;
    }

    void RaceCountDownCompleted()
    {
        CallLater(nameof(GetCheckDistance), 2f);
        CallRepeating(nameof(CheckBackCheckPoint), 4f, 2f);
    }

    public void GetCheckDistance()
    {
        foreach (var check in raceClass.raceCheckTriggerArray)
            check.GetCheckDistance();
    }

    public void CheckBackCheckPoint()
    {
        if (FindMissedCheckPoint() is { } check)
            Events.GamePlay.ResetToCheckPoint.Call(check);
    }

    /// <summary>
    /// Who has left out a checkpoint, by a short cut or past its side, is sent back to the last one he touched; behind the finishing
    /// line, before it. He may turn back as far as to the checkpoint before.
    /// </summary>
    public Transform? FindMissedCheckPoint()
    {
        if (
            Player is not { } player
            || player.GetComponent<CarProperties>() is not { } car
            || player.GetComponent<RaceCarProgress>() is not { } progress
            || car._carData.finished
        )
            return null;
        var (passed, distance, checks) = (car._carData.raceCPIndex, progress.distanceAlongTrack, raceClass.raceCheckTriggerArray);
        Log.Detail("cpIndex : " + passed);
        Log.Detail("Distancealong : " + distance);
        var stretch = StretchAt(distance);
        if (stretch == passed || stretch + 1 == passed)
            return null;
        var isLineMissed = passed + 1 == checks.Length && stretch == 0;
        // Who has backed off the grid is behind the last checkpoint, too.
        if (passed == 0 && stretch + 1 == checks.Length && IsJustBefore(checks[0], distance))
            return null;
        var check = checks[isLineMissed ? 0 : passed];
        Log.Detail("Behind Check Point " + check.pointIndex);
        return check.Transform;
    }

    /// <summary>The number of the checkpoint behind which it lies; the track begins some way before the first one.</summary>
    int StretchAt(float distance)
    {
        var checks = raceClass.raceCheckTriggerArray;
        for (var i = checks.Length - 1; i >= 0; i--)
            if (distance > checks[i].roadPosition)
                return i;
        return checks.Length - 1;
    }

    static bool IsJustBefore(RaceCheckTrigger line, float distance)
    {
        if (PathManager.Instance is not { trackLength: > 0f } track)
            return true;
        var metres = (line.roadPosition - distance + track.trackLength) % track.trackLength;
        return metres < BehindGrid;
    }

    static Transform? Player =>
        RaceModeManager.Instance is { IsDestroyed: false, spawnedRaceCars: { Count: > RaceModeManager.PlayerSlot } cars }
            ? cars[RaceModeManager.PlayerSlot].spawnedRaceCars.Alive()
            : null;

    protected override void OnFrame()
    {
        ShowSprintFinish();
        if (onceFinish || Player?.GetComponent<CarProperties>() is not { } car || car._carData.raceLAPPIndex + 1 != raceClass.lapCount)
            return;
        onceFinish = true;
        if (finishEffect)
            finishEffect.SetActive(true);
    }

    /// <summary>A sprint begins at the line where it ends, so that is only marked once all else is passed.</summary>
    void ShowSprintFinish()
    {
        if (!raceClass.sprint || finishMarker is not { IsDestroyed: false, SceneObject.ActiveSelf: false } marker)
            return;
        if (Player?.GetComponent<CarProperties>()?._carData.raceCPIndex + 1 == raceClass.raceCheckTriggerArray.Length)
            marker.SceneObject.SetActive(true);
    }

    void EffectCheckPoint()
    {
        if (SoundManager.Instance)
            SoundManager.Instance.checkPointAS.Play();
    }

    void RaceFinished(string place, string time)
    {
        if (GarageCameraManager.Instance)
            GarageCameraManager.Instance.carDriveCamera.Alive()?.SceneObject.SetActive(false);
        if (RaceModeManager.Instance is not { IsDestroyed: false, carGO: { IsDestroyed: false } car })
            return;
        if (cmfinishCamera)
            (cmfinishCamera.LookAt, cmfinishCamera.LookAtOffset) = (car.Transform, new(RaceShots.BesideResult, 0f, 0f));
        if (raceClass.raceCheckTriggerArray is [{ effect: { IsDestroyed: false } effect }, ..])
            effect.SetActive(true);
        finishCameraAnim.Alive()?.SceneObject.SetActive(true);
        finishCamera.Alive()?.SceneObject.SetActive(true);
        cmfinishCamera.Alive()?.SceneObject.SetActive(true);
    }
}
