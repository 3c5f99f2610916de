namespace ZarnWorld;

/// <summary>
/// On a part that can be fitted: while it hangs on a car, that car's own part of the kind is hidden, so that neither
/// doubles nor holes show, whoever fits and removes it.
/// </summary>
public sealed class FittedPart : Component
{
    public CarPart Part { get; set; }

    [Runtime]
    CarModel? car;

    [Runtime]
    Transform? place;

    protected override void OnLateFrame()
    {
        if (ReferenceEquals(place, Transform.Parent))
            return;
        Leave();
        place = Transform.Parent;
        car = GetComponentInParent<CarModel>(includeInactive: true);
        if (!car)
            return;
        car.Cover(Part, Transform);
        foreach (var renderer in GetComponentsInChildren<MeshRenderer>(includeInactive: true))
            renderer.DetailOf = car.Transform;
    }

    protected override void OnDisabled() => Leave();

    void Leave()
    {
        // The place may be gone with its car already.
        if (car && place)
            car.Uncover(Part, place);
        (car, place) = (null, null);
    }
}
