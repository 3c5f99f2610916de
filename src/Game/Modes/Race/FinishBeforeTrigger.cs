using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Shortly before the finish: the player's last metres run slowly, seen from beside the road.</summary>
public sealed class FinishBeforeTrigger : Component
{
    const float SlowMotion = 0.23f;

    /// <summary>Metres of the way to the line in a second of real time: slow cars are slowed down less.</summary>
    const float LeastPace = 7f;

    /// <summary>km/h: who stops before the line must not wait for the rivals like this.</summary>
    const float Standing = 5f;

    /// <summary>Laps completed when it acts.</summary>
    public int totalLap;
    public int totalPointValue;

    [Runtime]
    CarProperties? slowed;

    protected override void OnEnabled() => Hear(Events.UIGamePlay.ResetCar, GoOn);

    protected override void OnTriggerEnter(Collider other)
    {
        if (GamePlayManager.Mode == GamePlayManager.GameModeEnum.onlineRace)
            return; // Nobody's time runs slower than the others'.
        if (
            other.SceneObject.GetComponent<CarProperties>() is not { } car
            || RaceModeManager.Instance.Alive() is not { } races
            || races.carGO != car.SceneObject
        )
            return;
        Log.Detail("Race Enter Trigger : " + car._carData.carName);
        if (totalLap != car._carData.raceLAPPIndex || car._carData.raceCPIndex + 1 != totalPointValue || !IsBefore(car))
            return;
        Log.Detail("Race Before Finish : " + car._carData.carName);
        slowed = car;
        ShowFinish(true);
        SlowDown(car.GetComponent<Vehicle>()!.Stats.currentSpeed);
    }

    protected override void OnTriggerExit(Collider other)
    {
        if (slowed && other.SceneObject == slowed.SceneObject && IsBefore(slowed))
            GoOn();
    }

    protected override void OnFrame()
    {
        if (!slowed)
            return;
        // What follows the finish has cameras and a time of its own.
        if (slowed._carData.finished)
            slowed = null;
        else if (slowed.GetComponent<Vehicle>()!.Stats.currentSpeed is var speed && speed < Standing)
            GoOn();
        else if (Time.Scale > 0f)
            SlowDown(speed); // Else he has paused.
    }

    static void SlowDown(float kmh) => Time.Scale = Math.Clamp(LeastPace * 3.6f / MathF.Max(kmh, 1f), SlowMotion, 1f);

    void GoOn()
    {
        if (!slowed)
            return;
        slowed = null;
        ShowFinish(false);
        Time.Scale = 1f;
    }

    bool IsBefore(CarProperties car) => System.Numerics.Vector3.Dot(car.Transform.Position - Transform.Position, Transform.Forward) < 0f;

    void ShowFinish(bool on)
    {
        if (GetComponentInParent<RacePrefab>() is { } race && race.finishCamera)
            race.finishCamera.SceneObject.SetActive(on);
    }
}
