using System.Numerics;
using Jitter2.Dynamics;
using SimulatedBody = Jitter2.Dynamics.RigidBody;

namespace ZarnEngine;

/// <remarks>Places the shapes of each collider on the body that it belongs to, or on a static body of their own.</remarks>
public sealed partial class PhysicsWorld
{
    /// <summary>
    /// Returns the number of the latest transform change from the collider's object up to the body's, or −1 if the collider is no longer
    /// below the body.
    /// </summary>
    static long ChangeBelow(RigidBody body, Collider collider)
    {
        var last = 0L;
        for (var one = collider.Transform; !ReferenceEquals(one, body.Transform); one = one.Parent)
        {
            if (one is null)
                return -1;
            one.IsWatchedByPhysics = true;
            last = Math.Max(last, one.OwnChange);
        }
        return last;
    }

    /// <summary>
    /// Updates a collider after a change to its transform. The shapes are rebuilt only if the pose is really different, because many
    /// components write the same pose at each step.
    /// </summary>
    void FollowChild(RigidBody body, Collider collider, long change)
    {
        if (change >= 0)
        {
            collider.PlacedChange = change;
            var (position, rotation) = PoseBelow(body, collider);
            if (
                position == collider.PlacedPosition
                && rotation == collider.PlacedRotation
                && collider.Transform.LossyScale == collider.PlacedScale
            )
                return;
            if (collider is WheelCollider)
            {
                collider.PlacedPosition = position;
                collider.PlacedRotation = rotation;
                return;
            }
        }
        collider.NeedsShapes = true;
        Refresh(collider);
    }

    /// <summary>
    /// Returns the collider's pose relative to its body's object. It is calculated from local poses, which interpolation doesn't affect.
    /// </summary>
    static (Vector3 Position, Quaternion Rotation) PoseBelow(RigidBody body, Collider collider)
    {
        var (position, rotation) = (Vector3.Zero, Quaternion.Identity);
        for (var one = collider.Transform; !ReferenceEquals(one, body.Transform); one = one.Parent!)
        {
            position = one.LocalPosition + Vector3.Transform(position * one.LocalScale, one.LocalRotation);
            rotation = one.LocalRotation * rotation;
        }
        return (position * body.Transform.LossyScale, Quaternion.Normalize(rotation));
    }

    void Place(Collider collider)
    {
        var owner = NearestBody(collider.Transform);
        var transform = collider.Transform;
        var scale = transform.LossyScale;
        if (!collider.NeedsShapes && owner is null && collider.Owner is null && collider.Frame is not null && scale == collider.PlacedScale)
        {
            RaiseStaticChange(collider);
            collider.Frame.Orientation = transform.Rotation;
            collider.Frame.Position = transform.Position;
            collider.IsFresh = true;
            RaiseStaticChange(collider);
            return;
        }

        Unplace(collider);
        collider.NeedsShapes = false;
        collider.IsFresh = true;
        collider.Owner = owner;
        collider.PlacedScale = scale;
        var (position, rotation) = (Vector3.Zero, Quaternion.Identity);
        if (owner is not null)
        {
            (collider.PlacedPosition, collider.PlacedRotation) = PoseBelow(owner, collider);
            position = collider.PlacedPosition - owner.CenterOffset;
            rotation = collider.PlacedRotation;
            collider.Frame = owner.Simulated!;
            collider.PlacedChange = ChangeBelow(owner, collider);
            owner.Colliders.Add(collider);
            if (collider is WheelCollider wheel)
                owner.Wheels.Add(wheel);
            MarkChanged(owner);
        }
        else
        {
            collider.Frame = world.CreateRigidBody();
            // Set up the frame before adding shapes, because they are paired with everything they touch as soon as they are added.
            collider.Frame.MotionType = MotionType.Static;
            collider.Frame.Orientation = transform.Rotation;
            collider.Frame.Position = transform.Position;
            transform.Moved += collider.WhenMoved;
        }

        collider.BuildShapes(position, rotation, scale);
        collider.IsPlacedSolid = collider.IsSolid && collider.Shapes.Count > 0;
        if (collider.IsPlacedSolid)
            collider.Frame.AddShapes(collider.Shapes, MassInertiaUpdateMode.Preserve);
        if (collider.IsTrigger)
            triggers.Add(collider);
        if (owner is null)
            RaiseStaticChange(collider);
        Register(collider);
        SetSurface(collider.Frame, collider.Material);
    }

    void Unplace(Collider collider)
    {
        if (collider.Frame is null)
            return;
        triggers.Remove(collider);
        Unregister(collider);
        if (collider.Owner is { } owner)
        {
            owner.Colliders.Remove(collider);
            if (collider is WheelCollider wheel)
                owner.Wheels.Remove(wheel);
            if (collider.IsPlacedSolid)
                collider.Frame.RemoveShapes(collider.Shapes, MassInertiaUpdateMode.Preserve);
            if (owner.Simulated is not null && bodies.Contains(owner))
                MarkChanged(owner);
        }
        else
        {
            RaiseStaticChange(collider);
            collider.Transform.Moved -= collider.WhenMoved;
            world.Remove(collider.Frame);
        }
        collider.Shapes.Clear();
        collider.Frame = null;
        collider.Owner = null;
    }

    void MarkChanged(RigidBody body)
    {
        if (!changedBodies.Contains(body))
            changedBodies.Add(body);
    }

    static RigidBody? NearestBody(Transform transform)
    {
        for (var one = transform; one is not null; one = one.Parent)
            foreach (var component in one.SceneObject.ComponentSpan)
                if (component is RigidBody { Simulated: not null, IsDestroyed: false } body)
                    return body;
        return null;
    }

    /// <summary>
    /// In the simulation, friction and bounciness belong to the whole body. If it has several colliders, the last one placed counts.
    /// </summary>
    static void SetSurface(SimulatedBody body, PhysicsMaterial? material)
    {
        body.Friction = material ? material.Friction : PhysicsMaterial.DefaultFriction;
        body.Restitution = material ? material.Bounciness : 0f;
    }
}
