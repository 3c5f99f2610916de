namespace Rigwork.Core;

public partial class Vehicle
{
    const float NoSize = 1e-10f;

    // Boxes around what is drawn, unturned. The centre is in the vehicle's (the chassis') own space, or in the world.
    [Runtime]
    Bounds bounds,
        worldBounds,
        chassisBounds,
        chassisWorldBounds;

    /// <summary>Where the centre of mass may lie: x from the rear axle to the front one, y from the bottom to the roof.</summary>
    [Runtime]
    public Utility.Interval2 COMInterval { get; private set; }

    public Bounds Bounds
    {
        get
        {
            if (IsEmpty(bounds))
                RefreshBounds();
            return bounds;
        }
    }

    public Bounds WorldBounds
    {
        get
        {
            if (IsEmpty(worldBounds))
                RefreshBounds();
            return worldBounds with { Centre = Transform.TransformPoint(bounds.Centre) };
        }
    }

    public Bounds ChassisBounds
    {
        get
        {
            if (IsEmpty(chassisBounds))
                RefreshBounds();
            return chassisBounds;
        }
    }

    public Bounds ChassisWorldBounds
    {
        get
        {
            if (IsEmpty(chassisWorldBounds))
                RefreshBounds();
            return chassisWorldBounds with { Centre = (chassis ? chassis.Transform : Transform).TransformPoint(chassisBounds.Centre) };
        }
    }

    [Runtime]
    int lookedInFrame = -1;

    [Runtime]
    bool isInSight;

    /// <summary>A camera may show it: what is only for the eye is done then.</summary>
    public bool IsInSight
    {
        get
        {
            if (lookedInFrame == Time.Frame)
                return isInSight;
            lookedInFrame = Time.Frame;
            var box = WorldBounds;
            // It may have turned since its box was measured.
            return isInSight = Game.Current.Drawing.Sees(new(box.Centre, new(2f * box.Extents.Length())), SceneObject.Layer);
        }
    }

    public void RefreshBounds()
    {
        (bounds, worldBounds) = Measured(Transform);
        (chassisBounds, chassisWorldBounds) = chassis ? Measured(chassis.Transform) : (bounds, worldBounds);

        var centre = chassis
            ? Transform.InverseTransformPoint(chassis.Transform.TransformPoint(chassisBounds.Centre))
            : chassisBounds.Centre;
        var extents = chassisBounds.Extents;
        var (front, rear) = IsTrailer
            ? (centre.Z + extents.Z, centre.Z - extents.Z)
            : (FrontWheelsLocalPosition.Z, RearWheelsLocalPosition.Z);
        COMInterval = new(front, rear, centre.Y - extents.Y, centre.Y + extents.Y);
    }

    /// <summary>The box is measured with the object unturned, so its centre is local by subtraction, whatever way the car stands.</summary>
    static (Bounds Local, Bounds World) Measured(Transform part)
    {
        var world = Utility.GetObjectBounds(part.SceneObject, false, true);
        // A car that is still being put together has no size yet: it is measured again when somebody asks.
        if (world.Size == Vector3.Zero)
            return default;
        return (world with { Centre = Utility.Divide(world.Centre - part.Position, part.LossyScale) }, world);
    }

    static bool IsEmpty(Bounds box) => box.Centre.LengthSquared() < NoSize && box.Extents.LengthSquared() < NoSize;
}
