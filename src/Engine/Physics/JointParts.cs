using System.Numerics;
using Jitter2;
using Jitter2.Dynamics.Constraints;
using SimulatedBody = Jitter2.Dynamics.RigidBody;

namespace ZarnEngine;

/// <summary>Builds what the joints have in common from the simulation's basic constraints.</summary>
static class JointParts
{
    public static void HoldAlong(
        List<Constraint> parts,
        World world,
        SimulatedBody other,
        SimulatedBody own,
        Vector3 axis,
        Vector3 otherAnchor,
        Vector3 ownAnchor
    )
    {
        var plane = world.CreateConstraint<PointOnPlane>(other, own);
        plane.Initialize(axis, otherAnchor, ownAnchor, new LinearLimit(0f, 0f));
        parts.Add(plane);
    }

    public static void HoldPoint(
        List<Constraint> parts,
        World world,
        SimulatedBody other,
        SimulatedBody own,
        Vector3 otherAnchor,
        Vector3 ownAnchor
    )
    {
        var socket = world.CreateConstraint<BallSocket>(other, own);
        socket.Initialize(ownAnchor);
        socket.Anchor1 = otherAnchor;
        parts.Add(socket);
    }

    /// <summary>
    /// Limits the rotation about <paramref name="axis"/> without affecting the rotation about <paramref name="main"/>. Both axes are in
    /// world space, where they would be if the body hadn't turned since it was joined. <paramref name="turn"/> is its rotation since then.
    /// </summary>
    public static void LimitSwing(
        List<Constraint> parts,
        World world,
        SimulatedBody other,
        SimulatedBody own,
        Vector3 main,
        Vector3 axis,
        Quaternion turn,
        float min,
        float max
    )
    {
        var cone = world.CreateConstraint<ConeLimit>(other, own);
        cone.Initialize(
            main,
            Vector3.Transform(Vector3.Cross(axis, main), turn),
            AngularLimit.FromDegree(90f + Math.Clamp(min, -89f, 89f), 90f + Math.Clamp(max, -89f, 89f))
        );
        parts.Add(cone);
    }

    /// <summary>Limits the rotation about an axis. The limits are in degrees, relative to the current angle.</summary>
    public static void LimitTwist(
        List<Constraint> parts,
        World world,
        SimulatedBody other,
        SimulatedBody own,
        Vector3 otherAxis,
        Vector3 ownAxis,
        float min,
        float max
    )
    {
        var twist = world.CreateConstraint<TwistAngle>(other, own);
        twist.Initialize(otherAxis, ownAxis, AngularLimit.FromDegree(min, max));
        parts.Add(twist);
    }

    /// <summary>Returns any axis at right angles to this one.</summary>
    public static Vector3 Across(Vector3 axis) =>
        Vector3.Normalize(Vector3.Cross(axis, MathF.Abs(axis.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitZ));

    /// <summary>Returns how far a rotation turns about an axis, from −180 to 180 degrees. Both are in the same frame.</summary>
    public static float AngleAbout(Vector3 axis, Quaternion rotation)
    {
        var along = Vector3.Dot(new(rotation.X, rotation.Y, rotation.Z), axis);
        var degrees = 2f * MathF.Atan2(along, rotation.W) * (180f / MathF.PI);
        return degrees switch
        {
            > 180f => degrees - 360f,
            < -180f => degrees + 360f,
            _ => degrees,
        };
    }

    /// <summary>
    /// Returns the impulses of the last substep, in N·s and N·m·s. The parts of a joint act at right angles, so their squares add up.
    /// </summary>
    public static (float Force, float Torque) Strain(List<Constraint> parts)
    {
        var (force, torque) = (0f, 0f);
        foreach (var part in parts)
            switch (part)
            {
                case BallSocket socket:
                    force += socket.Impulse.LengthSquared();
                    break;
                case PointOnPlane plane:
                    force += plane.Impulse * plane.Impulse;
                    break;
                case ConeLimit cone:
                    torque += cone.Impulse * cone.Impulse;
                    break;
                case TwistAngle twist:
                    torque += twist.Impulse * twist.Impulse;
                    break;
            }
        return (MathF.Sqrt(force), MathF.Sqrt(torque));
    }
}
