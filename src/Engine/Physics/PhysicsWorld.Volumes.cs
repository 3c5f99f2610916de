using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace ZarnEngine;

/// <remarks>Queries with a volume: what overlaps it, what it hits on its way, and what is nearest.</remarks>
public sealed partial class PhysicsWorld
{
    readonly List<IDynamicTreeProxy> near = [];
    readonly SphereShape querySphere = new(1f);
    readonly BoxShape queryBox = new(1f);
    readonly CapsuleShape queryCapsule = new(1f, 1f);
    DynamicTree.SweepCastFilterPost? sweepsInto;
    DynamicTree.FindNearestFilterPre? isQueryCollider;
    Collider? queryCollider;

    internal int OverlapSphere(Vector3 center, float radius, Span<Collider?> found, int layerMask, bool findTriggers)
    {
        if (!(radius > 0f))
            return 0;
        querySphere.Radius = radius;
        return Overlap(querySphere, center, Quaternion.Identity, found, layerMask, findTriggers);
    }

    internal int OverlapBox(Vector3 center, Vector3 halfSize, Quaternion rotation, Span<Collider?> found, int layerMask, bool findTriggers)
    {
        queryBox.Size = ShapeFactory.EnsureThickness(halfSize * 2f);
        return Overlap(queryBox, center, rotation, found, layerMask, findTriggers);
    }

    internal int OverlapCapsule(Vector3 end1, Vector3 end2, float radius, Span<Collider?> found, int layerMask, bool findTriggers)
    {
        if (!(radius > 0f))
            return 0;
        queryCapsule.Radius = radius;
        queryCapsule.Length = Vector3.Distance(end1, end2);
        var along =
            end1 == end2
                ? Quaternion.Identity
                : (Quaternion)JQuaternion.CreateFromToRotation(JVector.UnitY, Vector3.Normalize(end2 - end1));
        return Overlap(queryCapsule, (end1 + end2) / 2f, along, found, layerMask, findTriggers);
    }

    int Overlap(RigidBodyShape volume, Vector3 position, Quaternion rotation, Span<Collider?> found, int layerMask, bool findTriggers)
    {
        FollowTransforms();
        rayMask = layerMask;
        volume.CalculateBoundingBox(rotation, position, out var box);
        var count = 0;
        near.Clear();
        if (AreFew(layerMask))
            AddFew(near);
        else
            world.DynamicTree.Query(near, box);
        foreach (var proxy in near)
        {
            if (count == found.Length)
                break;
            if (proxy is not IColliderShape { Collider: var collider } || !IsOnRayMask(collider) || found[..count].Contains(collider))
                continue;
            if (Overlaps(volume, rotation, position, (RigidBodyShape)proxy, collider))
                found[count++] = collider;
        }
        near.Clear();
        if (findTriggers)
            foreach (var trigger in triggers)
            {
                if (count == found.Length)
                    break;
                if (!IsOnRayMask(trigger))
                    continue;
                foreach (var shape in trigger.Shapes)
                    if (Overlaps(volume, rotation, position, shape, trigger))
                    {
                        found[count++] = trigger;
                        break;
                    }
            }
        return count;
    }

    static bool Overlaps(RigidBodyShape volume, JQuaternion rotation, JVector position, RigidBodyShape shape, Collider collider) =>
        NarrowPhase.Overlap(volume, shape, rotation, collider.Frame!.Orientation, position, collider.Frame.Position);

    internal bool SphereCast(
        Vector3 origin,
        float radius,
        Vector3 direction,
        out RaycastHit hit,
        float maxDistance,
        int layerMask,
        bool hitTriggers,
        Collider? caster
    )
    {
        hit = default;
        sweepCaster = caster;
        if (!(radius > 0f) || !PrepareRay(origin, direction, ref maxDistance, layerMask))
            return false;
        canSweep ??= proxy => CanHit(proxy) && (sweepCaster is null || Rules.CanTouch(sweepCaster, ((IColliderShape)proxy).Collider));
        sweepsInto ??= static result => result.Lambda > 0f;
        var found = world.DynamicTree.SweepCastSphere(
            radius,
            rayOrigin,
            rayDirection,
            maxDistance,
            canSweep,
            sweepsInto,
            out var proxy,
            out _,
            out var point,
            out var normal,
            out var distance
        );
        if (found)
            hit = HitOf(proxy, FacingRay(normal), distance) with { Point = point };
        if (!hitTriggers)
            return found;
        querySphere.Radius = radius;
        foreach (var trigger in triggers)
        {
            if (!IsOnRayMask(trigger))
                continue;
            foreach (var shape in trigger.Shapes)
                if (
                    NarrowPhase.Sweep(
                        querySphere,
                        shape,
                        JQuaternion.Identity,
                        trigger.Frame!.Orientation,
                        rayOrigin,
                        trigger.Frame.Position,
                        rayDirection,
                        default,
                        out _,
                        out point,
                        out normal,
                        out distance
                    )
                    && distance > 0f
                    && distance < (found ? hit.Distance : maxDistance)
                )
                    (found, hit) = (true, HitOf(shape, FacingRay(normal), distance) with { Point = point });
        }
        return found;
    }

    DynamicTree.SweepCastFilterPre? canSweep;
    Collider? sweepCaster;

    Vector3 FacingRay(Vector3 normal) => Vector3.Dot(normal, rayDirection) > 0f ? -normal : normal;

    internal Vector3 ClosestPoint(Collider collider, Vector3 point)
    {
        FollowTransforms();
        if (collider.Shapes.Count == 0 || collider.Frame is null)
            return collider.Transform.Position;
        if (collider.IsSolid && collider.Shapes.Count > 1)
        {
            // Many triangles: the tree finds the nearest one quickly.
            queryCollider = collider;
            isQueryCollider ??= proxy => proxy is IColliderShape shape && ReferenceEquals(shape.Collider, queryCollider);
            return
                world.DynamicTree.FindNearestPoint(point, isQueryCollider, null, out _, out _, out var onCollider, out _, out var distance)
                && distance > 0f
                ? onCollider
                : point;
        }
        var (closest, minDistance) = (point, float.MaxValue);
        foreach (var shape in collider.Shapes)
        {
            if (
                !NarrowPhase.Distance(
                    SupportPrimitives.CreatePoint(),
                    shape,
                    JQuaternion.Identity,
                    collider.Frame.Orientation,
                    point,
                    collider.Frame.Position,
                    out _,
                    out var onShape,
                    out _,
                    out var distance
                )
            )
                return point;
            if (distance < minDistance)
            {
                closest = onShape;
                minDistance = distance;
            }
        }
        return closest;
    }

    /// <summary>Tests a moving trigger against the static world.</summary>
    internal void TestStaticColliders(Collider trigger, TriggerPairs pairs)
    {
        near.Clear();
        world.DynamicTree.Query(near, new JBoundingBox(trigger.TestedBounds.Min, trigger.TestedBounds.Max));
        foreach (var proxy in near)
            if (proxy is IColliderShape { Collider: { Owner: null } collider } && Rules.CanTouch(trigger, collider))
                foreach (var shape in trigger.Shapes)
                    if (Overlaps(shape, trigger.Frame!.Orientation, trigger.Frame.Position, (RigidBodyShape)proxy, collider))
                    {
                        pairs.RecordOverlap(trigger, collider);
                        break;
                    }
        near.Clear();
    }
}
