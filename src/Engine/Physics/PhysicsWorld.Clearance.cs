using Jitter2.LinearMath;

namespace ZarnEngine;

/// <remarks>
/// The simulation pairs a car with every triangle that it drives over. It keeps each pair for seconds, and searches all pairs at every
/// step. To save that time, a car's shapes aren't paired with the ground as long as they stay above it.
/// </remarks>
public sealed partial class PhysicsWorld
{
    /// <summary>Speed, in m/s, from which a car collects enough pairs for this check to pay off.</summary>
    const float MinClearanceSpeed = 5f;

    /// <summary>Called just before the simulation looks for contacts, when the bounding boxes are up to date.</summary>
    void CheckClearance(RigidBody body, float seconds)
    {
        var (shapes, ground) = (body.Simulated!.Shapes, body.Wheels.Ground);
        var isDriving = body.Wheels.Count > 0 && !body.IsKinematic && body.Velocity.LengthSquared() > MinClearanceSpeed * MinClearanceSpeed;
        if (isDriving && shapes.Count > 0)
        {
            var hull = JBoundingBox.SmallBox;
            foreach (var shape in shapes)
                hull = JBoundingBox.CreateMerged(hull, shape.WorldBoundingBox);
            GatherStatic(body, ground, hull);
        }
        foreach (var shape in shapes)
        {
            if (shape is not SolidShape solid)
                continue;
            var wasClear = solid.IsClearOfGround;
            solid.IsClearOfGround = isDriving && ground.IsBelow(solid);
            if (wasClear && !solid.IsClearOfGround)
                world.DynamicTree.Update(solid, seconds); // Pairs it with everything nearby.
        }
    }
}
