namespace ZarnStudios;

/// <summary>The label over a checkpoint: what it is and how far away. Only the player's next one shows it.</summary>
public sealed class CheckPointPrefab : Component
{
    public const string Finish = "Finish";

    /// <summary>Metres.</summary>
    const float SeenFrom = 140f;

    [Authored]
    public TextLabel checkPointTxt = null!,
        distanceTxt = null!;

    /// <summary>Holds both labels.</summary>
    [Authored]
    public Canvas child = null!;

    /// <summary>Shown since the car came near.</summary>
    [Runtime]
    public bool distOnce;

    [Runtime]
    RaceCheckTrigger? check;

    [Runtime]
    int shownMetres = -1;

    /// <summary>A canvas belongs to the picture, not to a place in the world.</summary>
    protected override void OnStart()
    {
        child.Transform.SetParent(null, keepWorldPose: false);
        check = GetComponentInParent<RaceCheckTrigger>();
    }

    protected override void OnDestroyed() => Destroy(child.Alive()?.SceneObject);

    protected override void OnFrame()
    {
        if (
            RaceModeManager.Instance is not { IsDestroyed: false, spawnedRaceCars: { Count: > RaceModeManager.PlayerSlot } cars }
            || cars[RaceModeManager.PlayerSlot].spawnedRaceCars.Alive() is not { } player
        )
            return;
        var distance = System.Numerics.Vector3.Distance(player.Position, Transform.Position);
        // Behind the finish the car rolls on, under the pages of result and reward.
        var isSeen = distance < SeenFrom && IsNextOf(player) && CarDrivePanel.Instance.Alive() is not { IsActiveAndEnabled: false };
        if (isSeen != distOnce)
            Show(distOnce = isSeen);
        if (!isSeen || (int)distance == shownMetres)
            return;
        shownMetres = (int)distance;
        distanceTxt.Text = shownMetres + " MT";
    }

    bool IsNextOf(Transform player) =>
        player.GetComponent<CarProperties>() is { _carData: { finished: false } race }
        && check is { pointIndex: var own, totalPointValue: var count }
        && own == (race.raceCPIndex + 1) % count;

    void Show(bool on) => child.SceneObject.SetActive(on);
}
