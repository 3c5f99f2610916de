using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace ZarnEngine;

/// <summary>Sees each contact before the simulation acts on it.</summary>
sealed class TouchList(CollisionRules rules) : INarrowPhaseFilter
{
    /// <summary>Without it a body sliding over flat triangles is thrown about by their inner edges.</summary>
    readonly TriangleEdgeCollisionFilter innerEdges = new();

    public bool Filter(RigidBodyShape shapeA, RigidBodyShape shapeB, ref JVector pointA, ref JVector pointB, ref JVector normal, ref float penetration)
    {
        if (shapeA is IColliderShape a && shapeB is IColliderShape b && !rules.CanTouch(a.Collider, b.Collider)) return false;
        return innerEdges.Filter(shapeA, shapeB, ref pointA, ref pointB, ref normal, ref penetration);
    }
}
