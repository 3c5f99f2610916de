using System.Numerics;

namespace ZarnStudios;

/// <summary>Leads to the bay from afar, and leaves while the driver comes in: above his car it would fill the picture.</summary>
public sealed class LeadingArrow : Component
{
    /// <summary>Metres from the car.</summary>
    const float WholeFrom = 16f,
        GoneAt = 5f;

    /// <summary>Not nothing, by which no direction could be told.</summary>
    const float Least = 0.001f;

    [Authored]
    public float Size;

    protected override void OnLateFrame()
    {
        var metres = ParkModeManager.Instance.Alive()?.carGo.Alive() is { } car
            ? Vector3.Distance(car.Transform.Position, Transform.Position)
            : WholeFrom;
        Transform.LocalScale = new(Size * Math.Clamp((metres - GoneAt) / (WholeFrom - GoneAt), Least, 1f));
    }
}
