using System.Numerics;
using Jitter2;
using SimulatedBody = Jitter2.Dynamics.RigidBody;

namespace ZarnEngine;

/// <summary>
/// Each axis of moving and turning is locked, limited or free. X is <see cref="Joint.Axis"/>, y is
/// <see cref="SecondaryAxis"/>, both in this body's own space. Only one axis of turning may be limited beyond 90 degrees.
/// </summary>
public sealed class ConfigurableJoint : Joint
{
    JointMotion motionX = JointMotion.Free, motionY = JointMotion.Free, motionZ = JointMotion.Free;
    JointMotion angularMotionX = JointMotion.Free, angularMotionY = JointMotion.Free, angularMotionZ = JointMotion.Free;
    Vector3 secondaryAxis = Vector3.UnitY;
    float linearLimit, minAngleX, maxAngleX, angleLimitY, angleLimitZ;

    public Vector3 SecondaryAxis { get => secondaryAxis; set => Change(ref secondaryAxis, value); }
    public JointMotion MotionX { get => motionX; set => Change(ref motionX, value); }
    public JointMotion MotionY { get => motionY; set => Change(ref motionY, value); }
    public JointMotion MotionZ { get => motionZ; set => Change(ref motionZ, value); }
    public JointMotion AngularMotionX { get => angularMotionX; set => Change(ref angularMotionX, value); }
    public JointMotion AngularMotionY { get => angularMotionY; set => Change(ref angularMotionY, value); }
    public JointMotion AngularMotionZ { get => angularMotionZ; set => Change(ref angularMotionZ, value); }
    /// <summary>Metres either way on limited axes.</summary>
    public float LinearLimit { get => linearLimit; set => Change(ref linearLimit, value); }
    /// <summary>Degrees.</summary>
    public float MinAngleX { get => minAngleX; set => Change(ref minAngleX, value); }
    public float MaxAngleX { get => maxAngleX; set => Change(ref maxAngleX, value); }
    /// <summary>Degrees either way.</summary>
    public float AngleLimitY { get => angleLimitY; set => Change(ref angleLimitY, value); }
    public float AngleLimitZ { get => angleLimitZ; set => Change(ref angleLimitZ, value); }

    void Change(ref JointMotion field, JointMotion value)
    {
        if (field == value) return;
        field = value;
        Rebuild();
    }

    private protected override void Build(World world, SimulatedBody other, SimulatedBody own)
    {
        var x = StartAxis(Axis == Vector3.Zero ? Vector3.UnitX : Vector3.Normalize(Axis));
        var y = StartAxis(secondaryAxis);
        y -= x * Vector3.Dot(x, y);
        y = y.LengthSquared() > 1e-6f ? Vector3.Normalize(y) : JointParts.Across(x);
        ReadOnlySpan<Vector3> axes = [x, y, Vector3.Cross(x, y)];

        ReadOnlySpan<JointMotion> moves = [motionX, motionY, motionZ];
        if (moves.Count(JointMotion.Locked) == 3) JointParts.HoldPoint(Parts, world, other, own, OtherAnchor, OwnAnchor);
        else
            for (var i = 0; i < 3; i++)
                if (moves[i] != JointMotion.Free)
                    JointParts.LimitMove(Parts, world, other, own, axes[i], OtherAnchor, OwnAnchor, moves[i] == JointMotion.Limited
                        ? linearLimit : 0f);

        ReadOnlySpan<JointMotion> turns = [angularMotionX, angularMotionY, angularMotionZ];
        ReadOnlySpan<(float Min, float Max)> limits =
            [(minAngleX, MathF.Max(minAngleX, maxAngleX)), (-angleLimitY, angleLimitY), (-angleLimitZ, angleLimitZ)];
        // The freest axis may turn far: the others are counted against it.
        var main = 1;
        for (var i = 0; i < 3; i++)
            if (turns[i] > turns[main]) main = i;
        var turn = Turn;
        for (var i = 0; i < 3; i++)
        {
            if (turns[i] == JointMotion.Free) continue;
            var (min, max) = turns[i] == JointMotion.Limited ? limits[i] : (0f, 0f);
            if (i != main) JointParts.LimitSwing(Parts, world, other, own, axes[main], axes[i], turn, min, max);
            else
            {
                var angle = JointParts.AngleAbout(axes[i], turn);
                JointParts.LimitTwist(Parts, world, other, own, axes[i], Vector3.Transform(axes[i], turn), min - angle, max - angle);
            }
        }
    }
}
