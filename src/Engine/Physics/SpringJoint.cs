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
        set => Drive(ref spring, value);
    }

    /// <summary>In N·s/m.</summary>
    public float Damper
    {
        get => damper;
        set => Drive(ref damper, value);
    }

    public float MinDistance
    {
        get => minDistance;
        set => Drive(ref minDistance, value);
    }
    public float MaxDistance
    {
        get => maxDistance;
        set => Drive(ref maxDistance, value);
    }

    private protected override void Build(World world, SimulatedBody other, SimulatedBody own) { }

    internal override void Push(float seconds)
    {
        var own = new BodyMotion(Owner!.Simulated!.Data);
        var anchor = own.ToWorld(Anchor * Owner.Transform.LossyScale - Owner.CentreOffset);
        var way = OtherAnchor - own.Centre - anchor;
        var distance = way.Length();
        if (distance < 1e-5f)
            return;
        var stretch = distance - Math.Clamp(distance, MinDistance, MathF.Max(MinDistance, MaxDistance));
        var lever = own.LeverAt(anchor, way / distance);
        var closing = own.SpeedAlong(lever);
        if (ConnectedBody is null)
        {
            own.Push(lever, Impulse(lever.Response));
            Owner.TakeSpeeds(own);
            return;
        }

        var other = new BodyMotion(ConnectedBody.Simulated!.Data);
        var otherLever = other.LeverAt(OtherAnchor - other.Centre, -way / distance);
        closing += other.SpeedAlong(otherLever);
        var impulse = Impulse(lever.Response + otherLever.Response);
        own.Push(lever, impulse);
        other.Push(otherLever, impulse);
        Owner.TakeSpeeds(own);
        ConnectedBody.TakeSpeeds(other);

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
