namespace ZarnWorld;

/// <summary>
/// Marks a tuning part. While it's attached to a car, the car's own part of that kind is hidden, no matter which code attaches or removes
/// it.
/// </summary>
public sealed class FittedPart : Component
{
    public CarPart Part { get; set; }

    [Runtime]
    CarModel? car;

    [Runtime]
    Transform? parent;

    protected override void OnLateFrame()
    {
        if (ReferenceEquals(parent, Transform.Parent))
            return;
        Detach();
        parent = Transform.Parent;
        car = GetComponentInParent<CarModel>(includeInactive: true);
        if (!car)
            return;
        car.Cover(Part, Transform);
        foreach (var renderer in GetComponentsInChildren<MeshRenderer>(includeInactive: true))
            renderer.DetailOf = car.Transform;
    }

    protected override void OnDisabled() => Detach();

    void Detach()
    {
        // The parent may already have been destroyed together with its car.
        if (car && parent)
            car.Uncover(Part, parent);
        car = null;
        parent = null;
    }
}
