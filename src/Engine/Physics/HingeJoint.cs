using System.Numerics;
using Jitter2;
using SimulatedBody = Jitter2.Dynamics.RigidBody;

namespace ZarnEngine;

/// <summary>A joint that turns about its axis only.</summary>
public sealed class HingeJoint : Joint
{
    bool useLimits;
    float minAngle;
    float maxAngle;
    float spring;
    float damper;
    float targetAngle;

    public bool UseLimits
    {
        get => useLimits;
        set => Change(ref useLimits, value);
    }

    /// <summary>In degrees.</summary>
    public float MinAngle
    {
        get => minAngle;
        set => Change(ref minAngle, value);
    }

    public float MaxAngle
    {
        get => maxAngle;
        set => Change(ref maxAngle, value);
    }

    /// <summary>Whether a spring turns the body toward <see cref="TargetAngle"/>.</summary>
    public bool UseSpring { get; set; }

    /// <summary>In N·m per degree.</summary>
    public float Spring
    {
        get => spring;
        set => SetDriveValue(ref spring, value);
    }

    /// <summary>In N·m·s per degree.</summary>
    public float Damper
    {
        get => damper;
        set => SetDriveValue(ref damper, value);
    }

    public float TargetAngle
    {
        get => targetAngle;
        set => SetDriveValue(ref targetAngle, value);
    }

    /// <summary>Rotation since the bodies were joined, from −180 to 180 degrees.</summary>
    public float Angle => IsBuilt ? JointParts.AngleAbout(MainAxis, RelativeRotation) : 0f;

    Vector3 MainAxis => StartAxis(Axis == Vector3.Zero ? Vector3.UnitX : Vector3.Normalize(Axis));

    private protected override void Build(World world, SimulatedBody other, SimulatedBody own)
    {
        var (main, turn) = (MainAxis, RelativeRotation);
        var side = JointParts.Across(main);
        JointParts.HoldPoint(Parts, world, other, own, OtherAnchor, OwnAnchor);
        JointParts.LimitSwing(Parts, world, other, own, main, side, turn, 0f, 0f);
        JointParts.LimitSwing(Parts, world, other, own, main, Vector3.Cross(main, side), turn, 0f, 0f);
        if (!useLimits)
            return;
        var angle = JointParts.AngleAbout(main, turn);
        JointParts.LimitTwist(
            Parts,
            world,
            other,
            own,
            main,
            Vector3.Transform(main, turn),
            minAngle - angle,
            MathF.Max(maxAngle, minAngle) - angle
        );
    }

    internal override void ApplySprings(float seconds)
    {
        if (!UseSpring)
            return;
        const float Degrees = 180f / MathF.PI;
        var axis = MainAxis;
        ref var own = ref Owner!.Simulated!.Data;
        var speed = Vector3.Dot(own.AngularVelocity - (ConnectedBody?.Simulated!.Data.AngularVelocity ?? default), axis) * Degrees;
        var pull = Spring * (TargetAngle - Angle - speed * seconds) - Damper * speed;
        // Implicit integration keeps stiff springs stable.
        var response = (InverseInertia(Owner) + (ConnectedBody is null ? 0f : InverseInertia(ConnectedBody))) * Degrees;
        var torque = axis * (pull / (1f + (Damper + Spring * seconds) * seconds * response));
        Owner.ApplyAngularImpulse(torque * seconds);
        ConnectedBody?.ApplyAngularImpulse(-torque * seconds);

        float InverseInertia(RigidBody body) =>
            Vector3.Dot(Jitter2.LinearMath.JVector.Transform(axis, body.Simulated!.Data.InverseInertiaWorld), axis);
    }
}
