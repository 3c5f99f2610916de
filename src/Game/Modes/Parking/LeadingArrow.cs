using System.Numerics;

namespace ZarnStudios;

/// <summary>Scales the arrow above a bay. It shrinks as the car drives in, because right above the car it would fill the screen.</summary>
public sealed class LeadingArrow : Component
{
    /// <summary>Distance from the car, in meters, beyond which the arrow has its full size.</summary>
    const float WholeFrom = 16f;

    /// <summary>Distance from the car, in meters, at which the arrow disappears.</summary>
    const float GoneAt = 5f;

    /// <summary>Minimum scale. At zero, the arrow's direction would be undefined.</summary>
    const float MinScale = 0.001f;

    [Authored]
    public float Size;

    protected override void OnLateFrame()
    {
        var meters = ParkModeManager.Instance.Alive()?.carGo.Alive() is { } car
            ? Vector3.Distance(car.Transform.Position, Transform.Position)
            : WholeFrom;
        Transform.LocalScale = new(Size * Math.Clamp((meters - GoneAt) / (WholeFrom - GoneAt), MinScale, 1f));
    }
}
