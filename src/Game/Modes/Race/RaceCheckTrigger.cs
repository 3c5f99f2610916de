namespace ZarnStudios;

/// <summary>A checkpoint across the road. Counts the checkpoints and laps of the cars that pass.</summary>
public sealed class RaceCheckTrigger : Component
{
    const float EffectSeconds = 3f;

    /// <summary>Index among the race's checkpoints. The first is the start and finish.</summary>
    public int pointIndex;

    /// <summary>Number of checkpoints in the race.</summary>
    public int totalPointValue;

    public int totalLap;

    /// <summary>Distance along the track, in meters. Set two seconds after the start of the race.</summary>
    [Runtime]
    public float roadPosition;

    /// <summary>Shown for a moment when the player passes.</summary>
    [Authored(Optional = true)]
    public SceneObject? effect;

    protected override void OnTriggerEnter(Collider other)
    {
        if (other.SceneObject.GetComponent<CarProperties>() is not { } car)
            return;
        var state = car._carData;
        Log.Detail("Race Enter Trigger : " + state.carName);
        state.totalLap = totalLap;
        var isPlayer = RaceModeManager.Instance.Alive() is { } races && races.carGO == car.SceneObject;
        if (totalPointValue == state.raceCPIndex + 1)
        {
            if (pointIndex == 0)
            {
                state.raceCPIndex = 0;
                state.raceLAPPIndex++;
            }
        }
        else if (pointIndex == state.raceCPIndex + 1)
        {
            state.raceCPIndex++;
            if (isPlayer)
                ShowEffect();
        }

        // The server decides when another client's car has finished.
        if (totalLap == state.raceLAPPIndex && car.GetComponent<OnlineRacer>() is not { IsWatched: true })
        {
            Log.Info("Race Finish : " + state.carName);
            state.finished = true;
            if (isPlayer)
                ShowEffect();
        }
    }

    public void GetCheckDistance()
    {
        if (PathManager.Instance)
            roadPosition = PathManager.Instance.GetProgressAlongTrack(Transform.Position);
    }

    void ShowEffect()
    {
        if (!effect)
            return;
        effect.SetActive(true);
        CancelCalls(DisableEffect);
        CallLater(DisableEffect, EffectSeconds);
    }

    void DisableEffect()
    {
        if (effect)
            effect.SetActive(false);
    }
}
