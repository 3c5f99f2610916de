using System.Numerics;
using Jitter2;
using SimulatedBody = Jitter2.Dynamics.RigidBody;

namespace ZarnEngine;

/// <summary>
/// A joint that locks or frees each axis of movement and rotation. Rotation about x can also be limited. X is <see cref="Joint.Axis"/>, in
/// this body's own space.
/// </summary>
public sealed class ConfigurableJoint : Joint
{
    JointMotion motionX = JointMotion.Free;
    JointMotion motionY = JointMotion.Free;
    JointMotion motionZ = JointMotion.Free;
    JointMotion angularMotionX = JointMotion.Free;
    JointMotion angularMotionY = JointMotion.Free;
    JointMotion angularMotionZ = JointMotion.Free;
    float minAngleX;
    float maxAngleX;

    public JointMotion MotionX
    {
        get => motionX;
        set => Change(ref motionX, value);
    }
    public JointMotion MotionY
    {
        get => motionY;
        set => Change(ref motionY, value);
    }
    public JointMotion MotionZ
    {
        get => motionZ;
        set => Change(ref motionZ, value);
    }
    public JointMotion AngularMotionX
    {
        get => angularMotionX;
        set => Change(ref angularMotionX, value);
    }
    public JointMotion AngularMotionY
    {
        get => angularMotionY;
        set => Change(ref angularMotionY, value);
    }
    public JointMotion AngularMotionZ
    {
        get => angularMotionZ;
        set => Change(ref angularMotionZ, value);
    }

    /// <summary>In degrees.</summary>
    public float MinAngleX
    {
        get => minAngleX;
        set => Change(ref minAngleX, value);
    }

    public float MaxAngleX
    {
        get => maxAngleX;
        set => Change(ref maxAngleX, value);
    }

    private protected override void Build(World world, SimulatedBody other, SimulatedBody own)
    {
        var x = StartAxis(Axis == Vector3.Zero ? Vector3.UnitX : Vector3.Normalize(Axis));
        var y = StartAxis(Vector3.UnitY);
        y -= x * Vector3.Dot(x, y);
        y = y.LengthSquared() > 1e-6f ? Vector3.Normalize(y) : JointParts.Across(x);
        ReadOnlySpan<Vector3> axes = [x, y, Vector3.Cross(x, y)];

        ReadOnlySpan<JointMotion> moves = [motionX, motionY, motionZ];
        if (moves.Count(JointMotion.Locked) == 3)
            JointParts.HoldPoint(Parts, world, other, own, OtherAnchor, OwnAnchor);
        else
            for (var i = 0; i < 3; i++)
                if (moves[i] != JointMotion.Free)
                    JointParts.HoldAlong(Parts, world, other, own, axes[i], OtherAnchor, OwnAnchor);

        ReadOnlySpan<JointMotion> turns = [angularMotionX, angularMotionY, angularMotionZ];
        // The axis with the most freedom becomes the main axis. Rotation about the others is limited without affecting rotation about this
        // one.
        var main = 1;
        for (var i = 0; i < 3; i++)
            if (turns[i] > turns[main])
                main = i;
        var turn = RelativeRotation;
        for (var i = 0; i < 3; i++)
        {
            if (turns[i] == JointMotion.Free)
                continue;
            var (min, max) = i == 0 && turns[i] == JointMotion.Limited ? (minAngleX, MathF.Max(minAngleX, maxAngleX)) : (0f, 0f);
            if (i != main)
                JointParts.LimitSwing(Parts, world, other, own, axes[main], axes[i], turn, min, max);
            else
            {
                var angle = JointParts.AngleAbout(axes[i], turn);
                JointParts.LimitTwist(Parts, world, other, own, axes[i], Vector3.Transform(axes[i], turn), min - angle, max - angle);
            }
        }
    }
}
