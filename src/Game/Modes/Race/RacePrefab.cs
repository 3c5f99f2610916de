namespace ZarnStudios;

/// <summary>A race, at the root of its template. Career and online races share it.</summary>
public sealed partial class RacePrefab : Component
{
    [Authored]
    public RaceClass raceClass = new();

    /// <summary>Template of each checkpoint's label.</summary>
    [Authored(Optional = true)]
    public CheckPointPrefab? checkPointPrefab;

    [Authored(Optional = true)]
    public StartCameraManager? startCameraManager;

    [Authored(Optional = true)]
    public Camera? startCamera;

    [Authored(Optional = true)]
    public Camera? finishCamera;

    [Authored(Optional = true)]
    public StartCameraAnim? finishCameraAnim;

    [Authored(Optional = true)]
    public VirtualCamera? cmfinishCamera;

    /// <summary>Shown during the player's last lap.</summary>
    [Authored(Optional = true)]
    public SceneObject? finishEffect;

    [Runtime]
    public bool onceFinish;

    /// <summary>The player's car, known from the start of the race.</summary>
    [Runtime]
    public SceneObject? carGO;

    protected override void OnEnabled()
    {
        Hear(Events.UIGamePlay.RaceCountDownStarted, RaceCountDownStarted);
        Hear(Events.UIGamePlay.RaceCountDownCompleted, RaceCountDownCompleted);
        Hear(Events.UIGamePlay.RaceFinished, RaceFinished);
        Hear(Events.GamePlay.EffectCheckPoint, EffectCheckPoint);
        raceClass.sprint = raceClass.lapCount == 1;
    }
}
