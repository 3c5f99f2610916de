using Jitter2.LinearMath;

namespace ZarnEngine;

/// <summary>
/// The simulation pairs a car with each triangle that it drives over, forgets the pair only seconds later, and looks through all
/// pairs at every step. A car knows the ground around it anyway: while it stays above all of that, it gets no such pairs.
/// </summary>
public sealed partial class PhysicsWorld
{
    /// <summary>m/s below which a car leaves too few pairs behind to be worth the look.</summary>
    const float ClearanceFrom = 5f;

    /// <summary>Just before the simulation looks for touches, and by the boxes that it will use.</summary>
    void CheckClearance(RigidBody body, float seconds)
    {
        var (shapes, ground) = (body.Simulated!.Shapes, body.Wheels.Ground);
        var isDriving = body.Wheels.Count > 0 && !body.IsKinematic && body.Velocity.LengthSquared() > ClearanceFrom * ClearanceFrom;
        if (isDriving && shapes.Count > 0)
        {
            var hull = JBoundingBox.SmallBox;
            foreach (var shape in shapes)
                hull = JBoundingBox.CreateMerged(hull, shape.WorldBoundingBox);
            GatherStill(body, ground, hull);
        }
        foreach (var shape in shapes)
        {
            if (shape is not SolidShape solid)
                continue;
            var wasClear = solid.IsClearOfGround;
            solid.IsClearOfGround = isDriving && ground.IsBelow(solid);
            if (wasClear && !solid.IsClearOfGround)
                world.DynamicTree.Update(solid, seconds); // pairs it with all that is near
        }
    }
}
