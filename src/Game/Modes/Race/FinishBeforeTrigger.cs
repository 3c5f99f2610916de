namespace ZarnStudios;

/// <summary>Shortly before the finish: the player's last metres run slowly, seen from beside the road.</summary>
public sealed class FinishBeforeTrigger : Component
{
    const float SlowMotion = 0.23f;

    /// <summary>Laps completed when it acts.</summary>
    public int totalLap;
    public int totalPointValue;

    protected override void OnTriggerEnter(Collider other)
    {
        if (other.SceneObject.GetComponent<CarProperties>() is not { } car
            || RaceModeManager.Instance.Alive() is not { } races || races.carGO != car.SceneObject) return;
        Log.Info("Race Enter Trigger : " + car._carData.carName);
        if (totalLap != car._carData.raceLAPPIndex || car._carData.raceCPIndex + 1 != totalPointValue) return;
        Log.Info("Race Before Finish : " + car._carData.carName);
        if (GetComponentInParent<RacePrefab>() is { } race && race.finishCamera) race.finishCamera.SceneObject.SetActive(true);
        Time.Scale = SlowMotion;
    }
}
