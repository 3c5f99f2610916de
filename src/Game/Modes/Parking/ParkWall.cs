namespace ZarnStudios;

/// <summary>An edge of the bay that lights up when a car stands on it.</summary>
public sealed class ParkWall : ParkTrigger
{
    [Runtime]
    public bool collided;

    [Runtime]
    MeshRenderer[] looks = [];

    protected override void OnStart()
    {
        looks =
        [
            .. new[]
            {
                GetComponent<MeshRenderer>(),
                Transform.ChildCount > 0 ? Transform.GetChild(0).GetComponent<MeshRenderer>() : null,
            }.OfType<MeshRenderer>(),
        ];
        Show(false);
    }

    protected override void OnCarChanged(bool isInside)
    {
        collided = isInside;
        if (!collided)
            Show(false);
    }

    protected override void OnFrame()
    {
        if (collided && otherVehicle && otherVehicle.Stats.currentSpeed < ParkCenterCollider.Standing)
            Show(true);
    }

    void Show(bool on)
    {
        foreach (var look in looks)
            look.Enabled = on;
    }
}
