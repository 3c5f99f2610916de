namespace Rigwork.Core;

public partial class Vehicle
{
    const float NoSize = 1e-10f;

    // Boxes around the visible parts, measured as if the parts weren't rotated. The centers are in world space for the world bounds,
    // otherwise in the local space of the vehicle or the chassis.
    [Runtime]
    Bounds bounds;

    [Runtime]
    Bounds worldBounds;

    [Runtime]
    Bounds chassisBounds;

    [Runtime]
    Bounds chassisWorldBounds;

    /// <summary>Possible positions of the center of mass: x between the axles, y from the bottom to the roof.</summary>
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
            return worldBounds with { Center = Transform.TransformPoint(bounds.Center) };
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
            return chassisWorldBounds with { Center = (chassis ? chassis.Transform : Transform).TransformPoint(chassisBounds.Center) };
        }
    }

    [Runtime]
    int lookedInFrame = -1;

    [Runtime]
    bool isInSight;

    /// <summary>Whether a camera may show the car. Purely visual work is only needed then.</summary>
    public bool IsInSight
    {
        get
        {
            if (lookedInFrame == Time.Frame)
                return isInSight;
            lookedInFrame = Time.Frame;
            var box = WorldBounds;
            // The car may have turned since its box was measured, so test a box that holds it in any direction.
            return isInSight = Game.Current.Drawing.Sees(new(box.Center, new(2f * box.Extents.Length())), SceneObject.Layer);
        }
    }

    public void RefreshBounds()
    {
        (bounds, worldBounds) = Measured(Transform);
        (chassisBounds, chassisWorldBounds) = chassis ? Measured(chassis.Transform) : (bounds, worldBounds);

        var center = chassis
            ? Transform.InverseTransformPoint(chassis.Transform.TransformPoint(chassisBounds.Center))
            : chassisBounds.Center;
        var extents = chassisBounds.Extents;
        var (front, rear) = IsTrailer
            ? (center.Z + extents.Z, center.Z - extents.Z)
            : (FrontWheelsLocalPosition.Z, RearWheelsLocalPosition.Z);
        COMInterval = new(front, rear, center.Y - extents.Y, center.Y + extents.Y);
    }

    /// <summary>
    /// Measures an object as if it weren't rotated. That way, its rotation doesn't matter when the center is converted to local space.
    /// </summary>
    static (Bounds Local, Bounds World) Measured(Transform part)
    {
        var world = Utility.GetObjectBounds(part.SceneObject, false, true);
        // A car that is still being assembled has no size yet. It is measured again when its bounds are needed.
        if (world.Size == Vector3.Zero)
            return default;
        return (world with { Center = Utility.Divide(world.Center - part.Position, part.LossyScale) }, world);
    }

    static bool IsEmpty(Bounds box) => box.Center.LengthSquared() < NoSize && box.Extents.LengthSquared() < NoSize;
}
