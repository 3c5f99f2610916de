namespace ZarnStudios;

/// <summary>Label on the HUD with a checkpoint's name and distance. Only the label of the player's next checkpoint is shown.</summary>
public sealed class CheckPointPrefab : Component
{
    public const string Finish = "Finish";

    /// <summary>Distance, in meters, within which the label is shown.</summary>
    const float SeenFrom = 140f;

    [Authored]
    public TextLabel checkPointTxt = null!;

    [Authored]
    public TextLabel distanceTxt = null!;

    /// <summary>Canvas with both labels.</summary>
    [Authored]
    public Canvas child = null!;

    /// <summary>Whether the label is shown.</summary>
    [Runtime]
    public bool distOnce;

    [Runtime]
    RaceCheckTrigger? check;

    [Runtime]
    int shownMeters = -1;

    /// <summary>Detaches the canvas: it belongs to the screen, not to a place in the world.</summary>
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
        // No label appears while another page hides the HUD.
        var isSeen = distance < SeenFrom && IsNextOf(player) && CarDrivePanel.Instance.Alive() is not { IsActiveAndEnabled: false };
        if (isSeen != distOnce)
            Show(distOnce = isSeen);
        if (!isSeen || (int)distance == shownMeters)
            return;
        shownMeters = (int)distance;
        distanceTxt.Text = shownMeters + " m";
    }

    bool IsNextOf(Transform player) =>
        player.GetComponent<CarProperties>() is { _carData: { finished: false } race }
        && check is { pointIndex: var own, totalPointValue: var count }
        && own == (race.raceCPIndex + 1) % count;

    void Show(bool on) => child.SceneObject.SetActive(on);
}
