namespace ZarnStudios;

/// <summary>Checkpoints during the race, and the pictures of the finish.</summary>
public sealed partial class RacePrefab
{
    [Runtime] CheckPointPrefab? finishMarker;

    protected override void OnStart()
    {
        if (raceClass.countDownTxt) raceClass.countDownTxt.SceneObject.SetActive(false);
        foreach (var check in raceClass.raceCheckTriggerArray)
        {
            check.totalLap = raceClass.lapCount;
            if (checkPointPrefab) Mark(check, checkPointPrefab);
        }
    }

    void Mark(RaceCheckTrigger check, CheckPointPrefab template)
    {
        var place = check.Transform;
        var marker = SceneObject.Instantiate(template, place.Position, place.Rotation, place);
        var isFinish = check.pointIndex == 0;
        marker.checkPointTxt.Text = isFinish ? CheckPointPrefab.Finish : "CheckPoint";
        marker.SceneObject.SetActive(!isFinish);
        if (isFinish) finishMarker = marker;
    }

    void RaceCountDownCompleted()
    {
        CallLater(nameof(GetCheckDistance), 2f);
        CallRepeating(nameof(CheckBackCheckPoint), 4f, 2f);
    }

    public void GetCheckDistance()
    {
        foreach (var check in raceClass.raceCheckTriggerArray) check.GetCheckDistance();
    }

    /// <summary>Who has driven past a checkpoint is sent back to the last one he touched.</summary>
    public void CheckBackCheckPoint()
    {
        if (Player is not { } player || player.GetComponent<CarProperties>() is not { } car
            || player.GetComponent<RaceCarProgress>() is not { } progress || car._carData.finished) return;
        var (passed, distance, checks) = (car._carData.raceCPIndex, progress.distanceAlongTrack, raceClass.raceCheckTriggerArray);
        Log.Detail("cpIndex : " + passed);
        Log.Detail("Distancealong : " + distance);
        if (passed + 1 == checks.Length)
        {
            if (IsBetween(0, 1)) SendBack(checks[0]);
        }
        // Behind the last checkpoint are also those who have backed off the grid.
        else if (passed == 0 ? IsBetween(1, checks.Length - 1) : distance > checks[passed + 1].roadPosition) SendBack(checks[passed]);

        bool IsBetween(int check, int later) => distance > checks[check].roadPosition && distance < checks[later].roadPosition;

        static void SendBack(RaceCheckTrigger check)
        {
            Log.Detail("Behind Check Point " + check.pointIndex);
            Events.GamePlay.ResetToCheckPoint.Call(check.Transform);
        }
    }

    static Transform? Player =>
        RaceModeManager.Instance is { IsDestroyed: false, spawnedRaceCars: { Count: > RaceModeManager.PlayerSlot } cars }
            ? cars[RaceModeManager.PlayerSlot].spawnedRaceCars.Alive() : null;

    protected override void OnFrame()
    {
        ShowSprintFinish();
        if (onceFinish || Player?.GetComponent<CarProperties>() is not { } car || car._carData.raceLAPPIndex + 1 != raceClass.lapCount)
            return;
        onceFinish = true;
        if (finishEffect) finishEffect.SetActive(true);
    }

    /// <summary>A sprint begins at the line where it ends, so that is only marked once all else is passed.</summary>
    void ShowSprintFinish()
    {
        if (!raceClass.sprint || finishMarker is not { IsDestroyed: false, SceneObject.ActiveSelf: false } marker) return;
        if (Player?.GetComponent<CarProperties>()?._carData.raceCPIndex + 1 == raceClass.raceCheckTriggerArray.Length)
            marker.SceneObject.SetActive(true);
    }

    void EffectCheckPoint()
    {
        if (SoundManager.Instance) SoundManager.Instance.checkPointAS.Play();
    }

    void RaceFinished(string place, string time)
    {
        if (GarageCameraManager.Instance) GarageCameraManager.Instance.carDriveCamera.Alive()?.SceneObject.SetActive(false);
        if (RaceModeManager.Instance is not { IsDestroyed: false, carGO: { IsDestroyed: false } car }) return;
        if (cmfinishCamera) cmfinishCamera.LookAt = car.Transform;
        if (raceClass.raceCheckTriggerArray is [{ effect: { IsDestroyed: false } effect }, ..]) effect.SetActive(true);
        finishCameraAnim.Alive()?.SceneObject.SetActive(true);
        finishCamera.Alive()?.SceneObject.SetActive(true);
        cmfinishCamera.Alive()?.SceneObject.SetActive(true);
    }
}
