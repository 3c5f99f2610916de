using ZarnEngine;

namespace ZarnContent;

/// <summary>
/// On a part that can be fitted: while it hangs on a car, that car's own part of the kind is hidden, so that neither
/// doubles nor holes show, whoever fits and removes it.
/// </summary>
public sealed class FittedPart : Component
{
    public CarPart Part { get; set; }

    [Runtime] CarModel? car;

    protected override void OnLateFrame()
    {
        var now = GetComponentInParent<CarModel>(includeInactive: true);
        if (now == car) return;
        Leave();
        car = now;
        if (car) car!.Cover(Part, Transform);
    }

    protected override void OnDisabled() => Leave();

    void Leave()
    {
        if (car) car!.Uncover(Part, Transform);
        car = null;
    }
}
