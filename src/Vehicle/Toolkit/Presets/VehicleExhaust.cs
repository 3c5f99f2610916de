namespace Rigwork.Base;

/// <summary>One outlet of a car's exhaust, in the car's local space. Lengths are in meters, angles in degrees.</summary>
public sealed class VehicleExhaust(Vehicle vehicle) : ToolkitComponent
{
    public readonly Vehicle vehicle = vehicle;
    public Vector3 localPosition = new(0f, 0.25f, -2f);
    public Vector3 localEulerAngles;

    /// <summary>Whether there is an identical pipe on the car's other side. The twin is visible, but has no sound of its own.</summary>
    public bool hasTwin;

    Vector2 localScale = Vector2.One;

    public VehicleExhaust(VehicleExhaust exhaust)
        : this(exhaust.vehicle)
    {
        localPosition = exhaust.localPosition;
        localEulerAngles = exhaust.localEulerAngles;
        localScale = exhaust.localScale;
        hasTwin = exhaust.hasTwin;
    }

    public Vector2 LocalScale
    {
        get => localScale;
        set => localScale = new(Utility.AtLeast(value.X, 0f), Utility.AtLeast(value.Y, 0f));
    }
}
