namespace ZarnStudios;

/// <summary>Shortly before the finish: the player's last metres run slowly, seen from beside the road.</summary>
public sealed class FinishBeforeTrigger : Component
{
    const float SlowMotion = 0.23f;
    /// <summary>Of real time: who stops before the line must not wait for the rivals like this.</summary>
    const float LongestSeconds = 2f;

    /// <summary>Laps completed when it acts.</summary>
    public int totalLap;
    public int totalPointValue;
    [Runtime] CarProperties? slowed;
    [Runtime] float since;

    protected override void OnEnabled() => Hear(Events.UIGamePlay.ResetCar, GoOn);

    protected override void OnTriggerEnter(Collider other)
    {
        if (GamePlayManager.Mode == GamePlayManager.GameModeEnum.onlineRace) return; // Nobody's time runs slower than the others'.
        if (other.SceneObject.GetComponent<CarProperties>() is not { } car
            || RaceModeManager.Instance.Alive() is not { } races || races.carGO != car.SceneObject) return;
        Log.Detail("Race Enter Trigger : " + car._carData.carName);
        if (totalLap != car._carData.raceLAPPIndex || car._carData.raceCPIndex + 1 != totalPointValue || !IsBefore(car)) return;
        Log.Detail("Race Before Finish : " + car._carData.carName);
        (slowed, since) = (car, Time.UnscaledNow);
        ShowFinish(true);
        Time.Scale = SlowMotion;
    }

    protected override void OnTriggerExit(Collider other)
    {
        if (slowed && other.SceneObject == slowed.SceneObject && IsBefore(slowed)) GoOn();
    }

    protected override void OnFrame()
    {
        if (!slowed) return;
        // What follows the finish has cameras and a time of its own.
        if (slowed._carData.finished) slowed = null;
        else if (Time.UnscaledNow - since > LongestSeconds) GoOn();
    }

    void GoOn()
    {
        if (!slowed) return;
        slowed = null;
        ShowFinish(false);
        Time.Scale = 1f;
    }

    bool IsBefore(CarProperties car) =>
        System.Numerics.Vector3.Dot(car.Transform.Position - Transform.Position, Transform.Forward) < 0f;

    void ShowFinish(bool on)
    {
        if (GetComponentInParent<RacePrefab>() is { } race && race.finishCamera) race.finishCamera.SceneObject.SetActive(on);
    }
}
