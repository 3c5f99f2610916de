using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Queries of the physics world. They include everything created or moved earlier in the same frame, and allocate nothing. A ray doesn't
/// hit a collider that contains its start, and hits each collider only once.
/// </summary>
public static class Physics
{
    /// <summary>Finds the nearest hit.</summary>
    public static bool Raycast(
        Vector3 origin,
        Vector3 direction,
        out RaycastHit hit,
        float maxDistance = float.PositiveInfinity,
        int layerMask = Layers.All,
        bool hitTriggers = false
    ) => World.Raycast(origin, direction, out hit, maxDistance, layerMask, hitTriggers);

    /// <summary>Fills the buffer with hits, nearest first, and returns their number.</summary>
    public static int RaycastAll(
        Vector3 origin,
        Vector3 direction,
        Span<RaycastHit> hits,
        float maxDistance = float.PositiveInfinity,
        int layerMask = Layers.All,
        bool hitTriggers = false
    ) => World.RaycastAll(origin, direction, hits, maxDistance, layerMask, hitTriggers);

    /// <param name="caster">The collider that this cast is for. Solid colliders that don't collide with it aren't hit.</param>
    public static bool SphereCast(
        Vector3 origin,
        float radius,
        Vector3 direction,
        out RaycastHit hit,
        float maxDistance = float.PositiveInfinity,
        int layerMask = Layers.All,
        bool hitTriggers = false,
        Collider? caster = null
    ) => World.SphereCast(origin, radius, direction, out hit, maxDistance, layerMask, hitTriggers, caster);

    public static int OverlapSphere(
        Vector3 center,
        float radius,
        Span<Collider?> found,
        int layerMask = Layers.All,
        bool findTriggers = false
    ) => World.OverlapSphere(center, radius, found, layerMask, findTriggers);

    public static int OverlapBox(
        Vector3 center,
        Vector3 halfSize,
        Quaternion rotation,
        Span<Collider?> found,
        int layerMask = Layers.All,
        bool findTriggers = false
    ) => World.OverlapBox(center, halfSize, rotation, found, layerMask, findTriggers);

    public static int OverlapCapsule(
        Vector3 end1,
        Vector3 end2,
        float radius,
        Span<Collider?> found,
        int layerMask = Layers.All,
        bool findTriggers = false
    ) => World.OverlapCapsule(end1, end2, radius, found, layerMask, findTriggers);

    /// <summary>By default, all layers collide.</summary>
    public static void SetLayersCollide(int layerA, int layerB, bool collide) => World.Rules.SetLayersCollide(layerA, layerB, collide);

    public static void IgnoreCollision(Collider a, Collider b, bool ignore = true) => World.Rules.Ignore(a, b, ignore);

    public static Vector3 Gravity
    {
        get => World.Gravity;
        set => World.Gravity = value;
    }

    static PhysicsWorld World => Game.Current.Physics;
}
