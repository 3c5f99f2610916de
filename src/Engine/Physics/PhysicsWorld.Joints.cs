namespace ZarnEngine;

public sealed partial class PhysicsWorld
{
    readonly List<Joint> joints = [];
    readonly List<Joint> broken = [];

    internal void Add(Joint joint) => joints.Add(joint);

    internal void Remove(Joint joint)
    {
        joints.Remove(joint);
        Dismantle(joint);
        joint.Owner?.WakeUp();
    }

    /// <summary>Called before the step. Builds joints that are new or changed, or were waiting for a disabled body.</summary>
    void BuildJoints()
    {
        foreach (var joint in joints)
        {
            // When the connected body is destroyed, the joint is destroyed, too.
            if (joint.ConnectedBody is { IsDestroyed: true })
            {
                broken.Add(joint);
                continue;
            }
            if (
                joint.IsBuilt
                && joint.Owner!.Simulated is not null
                && (joint.ConnectedBody is null || joint.ConnectedBody.Simulated is not null)
            )
                continue;
            Dismantle(joint);
            if (!joint.CanBuild)
                continue;
            joint.Build(world);
            if (joint.EnableCollision || joint.ConnectedBody is null)
                continue;
            joint.NonCollidingBodies = (joint.Owner!, joint.ConnectedBody);
            Rules.KeepApart(joint.Owner!, joint.ConnectedBody, true);
        }
        DestroyBroken();
    }

    void PushJoints(float seconds)
    {
        foreach (var joint in joints)
            if (joint.IsBuilt && (joint.Owner is { IsSleeping: false } || joint.ConnectedBody is { IsSleeping: false }))
                joint.ApplySprings(seconds);
    }

    /// <summary>Called after the step. Breaks joints whose strain in the last substep was too high.</summary>
    void BreakJoints(float seconds)
    {
        foreach (var joint in joints)
        {
            if (!joint.IsBuilt || float.IsPositiveInfinity(joint.BreakForce) && float.IsPositiveInfinity(joint.BreakTorque))
                continue;
            var (force, torque) = JointParts.Strain(joint.Parts);
            if (force > joint.BreakForce * seconds || torque > joint.BreakTorque * seconds)
                broken.Add(joint);
        }
        DestroyBroken();
    }

    void DestroyBroken()
    {
        foreach (var joint in broken)
        {
            Dismantle(joint);
            joints.Remove(joint);
            EngineObject.Destroy(joint);
        }
        broken.Clear();
    }

    void Dismantle(Joint joint)
    {
        foreach (var part in joint.Parts)
            if (part.IsValid)
                world.Remove(part);
        joint.Parts.Clear();
        joint.IsBuilt = false;
        if (joint.NonCollidingBodies is not var (one, other))
            return;
        Rules.KeepApart(one, other, false);
        joint.NonCollidingBodies = null;
    }
}
