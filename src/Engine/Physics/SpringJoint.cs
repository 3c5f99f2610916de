using System.Numerics;
using Jitter2;
using SimulatedBody = Jitter2.Dynamics.RigidBody;

namespace ZarnEngine;

/// <summary>Pulls or pushes its two anchors until the distance between them is within its limits.</summary>
public sealed class SpringJoint : Joint
{
    float spring = 10f;
    float damper = 0.2f;
    float minDistance;
    float maxDistance;

    /// <summary>In N/m.</summary>
    public float Spring
    {
        get => spring;
        set => SetDriveValue(ref spring, value);
    }

    /// <summary>In N·s/m.</summary>
    public float Damper
    {
        get => damper;
        set => SetDriveValue(ref damper, value);
    }

    public float MinDistance
    {
        get => minDistance;
        set => SetDriveValue(ref minDistance, value);
    }
    public float MaxDistance
    {
        get => maxDistance;
        set => SetDriveValue(ref maxDistance, value);
    }

    private protected override void Build(World world, SimulatedBody other, SimulatedBody own) { }

    internal override void ApplySprings(float seconds)
    {
        var own = new BodyMotion(Owner!.Simulated!.Data);
        var anchor = own.ToWorld(Anchor * Owner.Transform.LossyScale - Owner.CenterOffset);
        var offset = OtherAnchor - own.Center - anchor;
        var distance = offset.Length();
        if (distance < 1e-5f)
            return;
        var stretch = distance - Math.Clamp(distance, MinDistance, MathF.Max(MinDistance, MaxDistance));
        var lever = own.LeverAt(anchor, offset / distance);
        var closing = own.SpeedAlong(lever);
        if (ConnectedBody is null)
        {
            own.ApplyImpulse(lever, Impulse(lever.Response));
            Owner.SetVelocities(own);
            return;
        }

        var other = new BodyMotion(ConnectedBody.Simulated!.Data);
        var otherLever = other.LeverAt(OtherAnchor - other.Center, -offset / distance);
        closing += other.SpeedAlong(otherLever);
        var impulse = Impulse(lever.Response + otherLever.Response);
        own.ApplyImpulse(lever, impulse);
        other.ApplyImpulse(otherLever, impulse);
        Owner.SetVelocities(own);
        ConnectedBody.SetVelocities(other);

        // Implicit integration keeps stiff springs stable.
        float Impulse(float response)
        {
            if (stretch == 0f)
                return 0f;
            var force = Spring * (stretch - closing * seconds) - Damper * closing;
            return force * seconds / (1f + (Damper + Spring * seconds) * seconds * response);
        }
    }
}
