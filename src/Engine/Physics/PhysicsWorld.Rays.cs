using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;

namespace ZarnEngine;

/// <remarks>Ray casts. The filters are created once and reused for all rays, so their input is kept in fields.</remarks>
public sealed partial class PhysicsWorld
{
    /// <summary>Maximum length of a ray, because the simulation can't handle infinity.</summary>
    const float MaxRayLength = 1e6f;

    DynamicTree.RayCastFilterPre? canHit;
    DynamicTree.RayCastFilterPost? startsOutside;
    DynamicTree.RayCastFilterPost? collectHit;

    int rayMask;
    Vector3 rayOrigin;
    Vector3 rayDirection;
    readonly List<RaycastHit> rayHits = [];

    internal bool Raycast(Vector3 origin, Vector3 direction, out RaycastHit hit, float maxDistance, int layerMask, bool hitTriggers)
    {
        hit = default;
        if (!PrepareRay(origin, direction, ref maxDistance, layerMask))
            return false;
        canHit ??= CanHit;
        startsOutside ??= static result => StartsOutside(result);
        var found = world.DynamicTree.RayCast(
            rayOrigin,
            rayDirection,
            maxDistance,
            canHit,
            startsOutside,
            out var proxy,
            out var normal,
            out var distance
        );
        if (found)
            hit = HitOf(proxy, normal, distance);
        if (hitTriggers)
            foreach (var trigger in triggers)
                if (HitsTrigger(trigger, found ? hit.Distance : maxDistance, out var triggerHit))
                {
                    found = true;
                    hit = triggerHit;
                }
        return found;
    }

    internal int RaycastAll(Vector3 origin, Vector3 direction, Span<RaycastHit> hits, float maxDistance, int layerMask, bool hitTriggers)
    {
        if (!PrepareRay(origin, direction, ref maxDistance, layerMask))
            return 0;
        canHit ??= CanHit;
        collectHit ??= CollectHit;
        rayHits.Clear();
        if (AreFew(layerMask))
            CollectFromFew(maxDistance);
        else
            world.DynamicTree.RayCast(rayOrigin, rayDirection, maxDistance, canHit, collectHit, out _, out _, out _);
        if (hitTriggers)
            foreach (var trigger in triggers)
                if (HitsTrigger(trigger, maxDistance, out var hit))
                    rayHits.Add(hit);
        rayHits.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        var count = 0;
        foreach (var hit in rayHits)
        {
            if (count == hits.Length)
                break;
            var isKnown = false;
            for (var i = 0; i < count && !isKnown; i++)
                isKnown = ReferenceEquals(hits[i].Collider, hit.Collider);
            if (!isKnown)
                hits[count++] = hit;
        }
        rayHits.Clear();
        return count;
    }

    bool PrepareRay(Vector3 origin, Vector3 direction, ref float maxDistance, int layerMask)
    {
        var length = direction.Length();
        if (!(length > 0f) || !float.IsFinite(length) || !(maxDistance > 0f))
            return false;
        FollowTransforms();
        rayOrigin = origin;
        rayDirection = direction / length;
        rayMask = layerMask;
        maxDistance = MathF.Min(maxDistance, MaxRayLength);
        return true;
    }

    bool CanHit(IDynamicTreeProxy proxy) => proxy is IColliderShape { Collider: var collider } && IsOnRayMask(collider);

    bool IsOnRayMask(Collider collider) => (rayMask >> collider.SceneObject.Layer & 1) != 0 && !collider.IsDestroyed;

    /// <summary>False if the shape contains the ray's start. The simulation reports that at distance 0, without a normal.</summary>
    static bool StartsOutside(in DynamicTree.RayCastResult result) => result.Lambda > 0f && result.Normal.LengthSquared() > 0.5f;

    /// <summary>Records each hit but rejects it, which continues the search.</summary>
    bool CollectHit(DynamicTree.RayCastResult result)
    {
        if (StartsOutside(result))
            rayHits.Add(HitOf(result.Entity, result.Normal, result.Lambda));
        return false;
    }

    RaycastHit HitOf(object? shape, Vector3 normal, float distance)
    {
        var collider = ((IColliderShape)shape!).Collider;
        return new()
        {
            Collider = collider,
            Body = collider.Owner,
            Point = rayOrigin + rayDirection * distance,
            Normal = normal,
            Distance = distance,
        };
    }

    bool HitsTrigger(Collider trigger, float maxDistance, out RaycastHit hit)
    {
        hit = default;
        if (!IsOnRayMask(trigger))
            return false;
        foreach (var shape in trigger.Shapes)
            if (
                NarrowPhase.RayCast(
                    shape,
                    trigger.Frame!.Orientation,
                    trigger.Frame.Position,
                    rayOrigin,
                    rayDirection,
                    out var distance,
                    out var normal
                )
                && distance > 0f
                && distance < maxDistance
                && normal.LengthSquared() > 0.5f
            )
            {
                maxDistance = distance;
                hit = HitOf(shape, normal, distance);
            }
        return hit.Collider is not null;
    }
}
