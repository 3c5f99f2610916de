namespace ZarnStudios;

/// <summary>The label over a checkpoint: what it is and how far away.</summary>
public sealed class CheckPointPrefab : Component
{
    public const string Finish = "Finish";
    /// <summary>Metres.</summary>
    const float SeenFrom = 140f;

    [Authored] public TextLabel checkPointTxt = null!, distanceTxt = null!;
    /// <summary>Holds both labels.</summary>
    [Authored] public Canvas child = null!;
    /// <summary>Shown since the car came near.</summary>
    [Runtime] public bool distOnce;
    [Runtime] int shownMetres = -1;

    /// <summary>A canvas belongs to the picture, not to a place in the world.</summary>
    protected override void OnStart() => child.Transform.SetParent(null, keepWorldPose: false);

    protected override void OnDestroyed() => Destroy(child.Alive()?.SceneObject);

    protected override void OnFrame()
    {
        if (RaceModeManager.Instance is not { IsDestroyed: false, spawnedRaceCars: { Count: > RaceModeManager.PlayerSlot } cars }
            || cars[RaceModeManager.PlayerSlot].spawnedRaceCars.Alive() is not { } player) return;
        var distance = System.Numerics.Vector3.Distance(player.Position, Transform.Position);
        // Behind the finish the car rolls on, under the pages of result and reward.
        var isSeen = distance < SeenFrom && player.GetComponent<CarProperties>() is not { _carData.finished: true }
            && CarDrivePanel.Instance.Alive() is not { IsActiveAndEnabled: false };
        if (!isSeen || !distOnce) Show(distOnce = isSeen);
        if ((int)distance == shownMetres) return;
        shownMetres = (int)distance;
        distanceTxt.Text = shownMetres + " MT";
    }

    void Show(bool on) => child.SceneObject.SetActive(on);
}
